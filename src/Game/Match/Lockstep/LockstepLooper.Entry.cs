using System;
using DravNet;

namespace DravGame;

// Enters a battle that may be running already. The client sends the number of its last frame, the server replies with the current one, and the frames between
// arrive in pages, which leave out empty frames. Newer frames are buffered until all pages have arrived.
public sealed partial class LockstepLooper
{
    /// <summary>Limit for the frames that a client can have missed when it enters a battle: more than three hours, longer than any battle.</summary>
    const int MostMissedFrames = 200_000;

    /// <summary>Size in bytes of the smallest frame record: the frame number and an operation count of 0.</summary>
    const int SmallestRecord = 6;

    bool isReconnecting;

    /// <summary>True while the request to enter the battle waits for the reply of the server.</summary>
    bool isEntryAsked;

    int reconnectTimeoutTimes, damagedPages;

    /// <summary>
    /// Numbers of the next frame and the next page that were expected at the last time-out. If they are still the same, nothing has arrived since.
    /// </summary>
    (int Frame, int Page) reachedAtTimeout;

    /// <summary>Number of the last frame that the client had when it requested to enter the battle.</summary>
    int reconnectClientFrameNo;

    /// <summary>Number of the client's last frame, as stated in the last request to enter the battle that the server has answered; -1 for none.</summary>
    int answeredClientFrameNo = -1;

    /// <summary>Number of the last frame that the server sends in pages after the client has entered the battle.</summary>
    int reconnectServerFrameNo;

    /// <summary>Number of the next page of missed frames that is expected, from 1.</summary>
    int reconnectNextPage;

    int reconnectTotalPage;

    public void MarkReconnectStart()
    {
        isReconnecting = true;
        reconnectNextPage = 1;
        reconnectTimeoutTimes = 0;
    }

    /// <summary>Enters a battle for the first time, after the server's start message.</summary>
    public void OnReceiveStartBattle(MsgObject? msg)
    {
        MarkReconnectStart();
        LockstepManager.SetStartTime();
        if (Lockstep.Instance.ServerInfo is not { } server)
        {
            MDebug.LogError("lockstep", "battle server info is null");
            return;
        }
        NetManager.UdpConnect(server.ip, server.port, (uint)server.sessionid);
        AskToEnter(0);
    }

    public void OnReceiveEnterBattle(MsgObject msg)
    {
        if (Read(msg) is not { } reply) return;
        // Ignores a second answer to the same request: requests are repeated, and the answer to a repetition may arrive after the next request.
        if (reply.client_frame == answeredClientFrameNo && (!isEntryAsked || answeredClientFrameNo != reconnectClientFrameNo)) return;
        int missed = reply.server_frame - nextHandledFrameNO;
        if (reply.client_frame != reconnectClientFrameNo || !isEntryAsked)
        {
            MDebug.LogError("lockstep", $"invalid rep_enter_battle, clientFrameNo : {reply.client_frame}, expect : {reconnectClientFrameNo}");
            return;
        }
        if (reply.server_frame < Lockstep.FirstFrameNo || missed > MostMissedFrames)
        {
            MDebug.LogError("lockstep", $"invalid rep_enter_battle, serverFrameNo : {reply.server_frame}");
            return;
        }
        isEntryAsked = false;
        answeredClientFrameNo = reconnectClientFrameNo;
        MarkReconnectStart();
        reconnectTotalPage = reply.total_page;
        reconnectServerFrameNo = reply.server_frame - 1;
        windowBuffer.RebaseTo(reply.server_frame);
        if (reply.client_frame == 0) LockstepManager.CalcStartTime(reply.server_frame);
        if (reply.total_page < 1 && missed <= 0) InternalStopReconnect();
    }

    public void OnReceiveEnterBattleFrames(MsgObject msg)
    {
        using var reader = RecyclableStreamReader.Create(msg.msgBody, 0, msg.getLen());
        if (!isReconnecting)
        {
            // The server sends the pages of missed frames twice when the request to enter the battle was repeated.
            if (reader.ReadInt32() != answeredClientFrameNo) MDebug.LogError("lockstep", "recv unknown rep_enter_battle_frames");
            return;
        }
        if (!IsPageExpected(reader)) return;
        if (!IsPageSound(reader) || !TakePage(reader))
        {
            HandleDamagedPage();
            return;
        }
        if (reconnectNextPage++ != reconnectTotalPage) return;
        RepaitBlankFrames(reconnectServerFrameNo);
        InternalStopReconnect();
    }

    void InternalStartReconnect()
    {
        if (isReconnecting || Lockstep.Instance.State == LockstepState.Reconnect) return;
        MarkReconnectStart();
        AskToEnter(windowBuffer.DesireFrameNo - 1);
    }

    void InternalStopReconnect()
    {
        isReconnecting = false;
        damagedPages = 0;
        SyncFrameWindow();
    }

    /// <summary>Repeats the request to enter the battle when nothing has arrived since the last time-out: the request or the reply may be lost.</summary>
    void RenewEntry()
    {
        (int, int) reached = (nextHandledFrameNO, reconnectNextPage);
        if (reached == reachedAtTimeout) AskToEnter(nextHandledFrameNO - 1);
        reachedAtTimeout = reached;
    }

    /// <param name="lastFrame">Number of the last frame that the client has; 0 on the first entry.</param>
    void AskToEnter(int lastFrame)
    {
        isEntryAsked = true;
        reconnectClientFrameNo = lastFrame;
        reconnectNextPage = 1;
        reachedAtTimeout = (nextHandledFrameNO, reconnectNextPage);
        reconnectTotalPage = 0;
        var request = new enter_battle_tos { frame_number = lastFrame };
        NetManager.UdpSend(OpCode.REQ_ENTER_BATTLE_TOS, ProtoUtil.SerializeProto(request), true);
    }

    bool IsPageExpected(RecyclableStreamReader reader)
    {
        int clientFrameNo = reader.ReadInt32(), serverFrameNo = reader.ReadInt32(), page = reader.ReadInt32();
        string? fault = null;
        if (clientFrameNo != reconnectClientFrameNo) fault = $"clientFrameNo : {clientFrameNo}, expect : {reconnectClientFrameNo}";
        else if (serverFrameNo != reconnectServerFrameNo + 1) fault = $"serverFrameNo : {serverFrameNo}, expect : {reconnectServerFrameNo + 1}";
        else if (page != reconnectNextPage || page > reconnectTotalPage)
            fault = $"currentPage : {page}, expect: {reconnectNextPage}, total : {reconnectTotalPage}";
        if (fault is not null) MDebug.LogError("lockstep", "invalid rep_enter_battle_frames, " + fault);
        return fault is null;
    }

    /// <summary>
    /// Checks a whole page of missed frames before it is used. A wrong frame number would make the client treat skipped frames as empty, which later pages
    /// could not correct.
    /// </summary>
    bool IsPageSound(RecyclableStreamReader reader)
    {
        int start = reader.Position, last = 0;
        while (reader.LeftSize >= EntryHeaderSize + SmallestRecord)
        {
            int frameNo = reader.ReadInt32(), length = reader.ReadUInt16();
            if (frameNo <= last || frameNo > reconnectServerFrameNo) return false;
            if (length < SmallestRecord || length > reader.LeftSize || reader.ReadInt32() != frameNo) return false;
            reader.Skip(length - sizeof(int));
            last = frameNo;
        }
        bool isSound = reader.LeftSize == 0;
        reader.Skip(start - reader.Position);
        return isSound;
    }

    bool TakePage(RecyclableStreamReader reader)
    {
        while (reader.LeftSize > 0)
        {
            int frameNo = reader.ReadInt32(), length = reader.ReadUInt16(), end = reader.Position + length;
            RepaitBlankFrames(frameNo - 1);
            if (frameNo != nextHandledFrameNO)
            {
                MDebug.LogError("lockstep", $"next handle frameNo mismatch, {nextHandledFrameNO}, {frameNo}");
                reader.Skip(length);
                continue;
            }
            if (ReadFrame(reader, frameNo) is not { } frame) return false;
            // A frame record that does not end at its stated length was misread, so the rest of the page would be too.
            if (reader.Position != end)
            {
                Lockstep.Instance.RecycleFrame(frame);
                return false;
            }
            EnqueenFrameCommand(frame);
        }
        return true;
    }

    /// <summary>
    /// Called when a page of missed frames is damaged. Requests all frames after the last good one again, since single pages cannot be requested. Gives up
    /// after <see cref="Lockstep.ReconnectMaxTimes"/> damaged pages.
    /// </summary>
    void HandleDamagedPage()
    {
        MDebug.LogError("lockstep", $"page {reconnectNextPage} of rep_enter_battle_frames is damaged");
        if (++damagedPages >= Lockstep.ReconnectMaxTimes) GiveUp();
        else AskToEnter(nextHandledFrameNO - 1);
    }

    static enter_battle_toc? Read(MsgObject msg)
    {
        try
        {
            return ProtoUtil.DeserializeProto<enter_battle_toc>(msg);
        }
        catch (Exception failure)
        {
            MDebug.LogError("lockstep", "rep_enter_battle is damaged: " + failure.Message);
            return null;
        }
    }
}
