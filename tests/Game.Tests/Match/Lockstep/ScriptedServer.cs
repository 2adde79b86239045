using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravNet;

namespace Game.Tests;

/// <summary>
/// A battle server without a network. It makes a frame when a test tells it to, lets clients in and sends missed frames again.
/// <see cref="Trouble"/> can lose, double or delay the messages that are not sent reliably.
/// </summary>
public sealed class ScriptedServer : RUDPConnection
{
    readonly List<byte[]> records = [];
    readonly Queue<int> waiting = new();
    bool isAlive = true;

    /// <summary>What the client has sent, as (op code, body).</summary>
    public List<(OpCode Code, byte[] Body)> Received { get; } = [];

    /// <summary>Whether the server answers. While it does not, requests to enter wait.</summary>
    public bool IsAlive
    {
        get => isAlive;
        set
        {
            isAlive = value;
            while (isAlive && waiting.TryDequeue(out int clientFrame)) LetIn(clientFrame);
        }
    }

    /// <summary>Turns a message to the client into the messages that arrive: none, the same one, or several.</summary>
    public Func<byte[], IEnumerable<byte[]>> Trouble { get; set; } = static body => [body];

    /// <summary>Can damage a page of missed frames on its way to the client.</summary>
    public Func<byte[], byte[]> PageTrouble { get; set; } = static page => page;

    public int FramesOnPage { get; set; } = 50;

    /// <summary>Number of the newest frame; 0 before the first one.</summary>
    public int CurrentFrame => records.Count;

    public IEnumerable<int> Entries => Received.Where(m => m.Code == OpCode.REQ_ENTER_BATTLE_TOS)
        .Select(m => ProtoUtil.DeserializeProto<enter_battle_tos>(m.Body).frame_number);

    public IEnumerable<List<int>> LostFrameRequests => Received.Where(m => m.Code == OpCode.REQ_REQUEST_FRAME_TOS)
        .Select(m => ProtoUtil.DeserializeProto<request_frame_tos>(m.Body).frame_list);

    public override bool IsConnected() => IsAlive;
    public override void Connect(string hostNameOrIp, int port, uint session) { }

    public override void SendMessage(OpCode opCode, byte[] bytes, int length, bool isReliable)
    {
        byte[] body = bytes[..length];
        Received.Add((opCode, body));
        if (opCode == OpCode.REQ_ENTER_BATTLE_TOS)
        {
            waiting.Enqueue(ProtoUtil.DeserializeProto<enter_battle_tos>(body).frame_number);
            IsAlive = isAlive;
        }
        else if (opCode == OpCode.REQ_REQUEST_FRAME_TOS && isAlive)
        {
            foreach (int frame in ProtoUtil.DeserializeProto<request_frame_tos>(body).frame_list.Where(f => f <= CurrentFrame)) SendFrames(frame);
        }
    }

    public void ForgetRequests() => waiting.Clear();

    /// <summary>Makes the next frame and sends it with the two frames before it.</summary>
    public void Tick(params PlayerOper[] opers)
    {
        var frame = new FrameOpers { FrameNum = CurrentFrame + 1 };
        frame.PlayerOps.AddRange(opers);
        records.Add(RecordOf(frame));
        if (IsAlive) SendFrames([.. Enumerable.Range(CurrentFrame - 2, 3).Where(f => f >= 1).Reverse()]);
    }

    public void SendFrames(params int[] frames)
    {
        foreach (byte[] body in Trouble(Join(frames.Select(EntryOf)))) Give(OpCode.REP_LOCKSTEP_DOWNLINK_TOC, body);
    }

    public static void Give(OpCode code, byte[] body)
    {
        using MsgObject message = MsgObject.Create(code, body, 0, body.Length);
        if (code == OpCode.REP_LOCKSTEP_DOWNLINK_TOC) Lockstep.Instance.OnRecevedLockstepFrame(message);
        else if (code == OpCode.REP_ENTER_BATTLE_TOC) Lockstep.Instance.OnReceiveEnterBattle(message);
        else Lockstep.Instance.OnReceiveEnterBattleFrames(message);
    }

    public static byte[] Numbers(params int[] numbers)
    {
        var body = new byte[numbers.Length * 4];
        using var writer = RecyclableStreamWriter.Create(body);
        foreach (int number in numbers) writer.Write(number);
        return body;
    }

    public static byte[] Join(IEnumerable<byte[]> parts) => [.. parts.SelectMany(static part => part)];

    /// <summary>Answers a client's request to enter, and sends the frames that the client has missed. Empty frames are left out of the pages.</summary>
    void LetIn(int clientFrame)
    {
        int serverFrame = Math.Max(CurrentFrame, 1);
        int[][] pages = [.. Enumerable.Range(clientFrame + 1, Math.Max(0, serverFrame - 1 - clientFrame))
            .Where(frame => records[frame - 1][5] > 0).Chunk(FramesOnPage).DefaultIfEmpty([])];
        Give(OpCode.REP_ENTER_BATTLE_TOC, ProtoUtil.SerializeProto(
            new enter_battle_toc { client_frame = clientFrame, server_frame = serverFrame, total_page = pages.Length }));
        for (int i = 0; i < pages.Length; i++)
        {
            byte[] page = Join(pages[i].Select(EntryOf).Prepend(Numbers(clientFrame, serverFrame, i + 1)));
            Give(OpCode.REP_ENTER_BATTLE_FRAMES_TOC, PageTrouble(page));
        }
    }

    byte[] EntryOf(int frame)
    {
        byte[] record = records[frame - 1];
        return [.. Numbers(frame), (byte)(record.Length >> 8), (byte)record.Length, .. record];
    }

    static byte[] RecordOf(FrameOpers frame)
    {
        var buffer = new byte[4096];
        using var writer = RecyclableStreamWriter.Create(buffer);
        frame.Serialize(writer);
        return buffer[..writer.Position];
    }
}
