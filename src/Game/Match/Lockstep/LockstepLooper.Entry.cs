using System;
using DravNet;

namespace DravGame;

/// <summary>
/// Entering a battle that may be running already: the client names its last frame, the server its current one,
/// and what lies between comes in pages, in which empty frames are left out. Newer frames wait in the window.
/// </summary>
public sealed partial class LockstepLooper
{
    /// <summary>More than three hours. No battle lasts so long.</summary>
    const int MostMissedFrames = 200_000;

    /// <summary>Its number, once more, and that nobody did anything.</summary>
    const int SmallestRecord = 6;

    bool isReconnecting;

    /// <summary>The server has not yet answered the request to enter.</summary>
    bool isEntryAsked;

    int reconnectTimeoutTimes, damagedPages;

    /// <summary>Frame and page that were due at the last time-out.</summary>
    (int Frame, int Page) reachedAtTimeout;

    /// <summary>The last frame that the client had when it asked.</summary>
    int reconnectClientFrameNo;

    /// <summary>With which the last entry was answered; below zero before that.</summary>
    int answeredClientFrameNo = -1;

    /// <summary>The last frame that pages bring.</summary>
    int reconnectServerFrameNo;

    /// <summary>From 1 on.</summary>
    int reconnectNextPage, reconnectTotalPage;

    public void MarkReconnectStart()
    {
        isReconnecting = true;
        reconnectNextPage = 1;
        reconnectTimeoutTimes = 0;
    }

    /// <summary>Called for the first entry.</summary>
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
        // A request that was repeated may be answered twice, and the second answer come when the next one has been asked.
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
            // Those of the last entry come again when it was asked for twice.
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

    /// <summary>Asks anew when nothing has come since the last time-out: the request, or what it brought, may be lost.</summary>
    void RenewEntry()
    {
        (int, int) reached = (nextHandledFrameNO, reconnectNextPage);
        if (reached == reachedAtTimeout) AskToEnter(nextHandledFrameNO - 1);
        reachedAtTimeout = reached;
    }

    /// <param name="lastFrame">0 on the first entry.</param>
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
    /// Looks through the whole page first. A wrong number would make frames blank that are not, and no later page
    /// could put that right.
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
            // A record that ends elsewhere was misread, and what follows would be too.
            if (reader.Position != end)
            {
                Lockstep.Instance.RecycleFrame(frame);
                return false;
            }
            EnqueenFrameCommand(frame);
        }
        return true;
    }

    /// <summary>No page can be asked for alone: the entry starts anew behind the last good frame.</summary>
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
