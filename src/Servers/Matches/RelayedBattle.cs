using System;
using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>
/// A match on a battle server: at each interval it puts the operations of all players into a frame and sends it to all of them. It runs no
/// simulation. Lost frames are sent again on request, and a client that enters late or again gets all frames so far.
/// </summary>
sealed class RelayedBattle
{
    /// <summary>Greatest number of frames in one message: the new one, and as many earlier ones as fit, in case they were lost.</summary>
    const int FramesAtOnce = 3;

    const int FramesOnPage = 50;

    /// <summary>Greatest number of frames that are repeated for a client between two new frames. More would delay the other clients.</summary>
    const int MostRepeated = 100;

    /// <summary>Greatest number of messages of a client that are handled in one update.</summary>
    const int MostMessages = 200;

    /// <summary>Size of the largest message in bytes. Clients do not read datagrams that are much longer.</summary>
    const int LargestMessage = 4000;

    /// <summary>Bytes of a frame for the operations of players, who get equal shares. The rest of the frame is for commands of the server.</summary>
    const int PlayersRoom = 3600;

    /// <summary>Greatest number of operations of one player that may wait for a later frame; more than real input makes.</summary>
    const int MostWaiting = 100;

    /// <summary>Largest total size of a match's frames in memory, in bytes: enough for hours of normal play.</summary>
    const int LargestMatch = 64 << 20;

    /// <summary>Bytes of memory that each frame needs in addition to its data.</summary>
    const int FrameCost = 32;

    /// <summary>Seat index of viewers, who have no seat.</summary>
    const int Viewer = -1;

    /// <summary>Unsent segments above which a client gets no frames on request: it could request the whole match again and again.</summary>
    const int MostUnsent = 2000;

    readonly List<byte[]> records = [];
    readonly List<(int Key, int Reports)> keys = [];
    readonly Seat[] seats;

    /// <summary>Connections of viewers, who receive all frames. Their operations are ignored.</summary>
    readonly List<Seat> viewers = [];

    FrameOpers next = new();
    int size;

    /// <summary>Creates a battle with the connection of each player, in the order of their seats.</summary>
    public RelayedBattle(IEnumerable<RUDP> lines) => seats = [.. lines.Select(static (line, index) => new Seat(line, index))];

    /// <summary>Whether fallen players may revive at once. The server checks it, because the simulation does not.</summary>
    public bool AllowsRevival { get; init; }

    public int CurrentFrame => records.Count;

    /// <summary>True when the frames have reached their largest size. An endless match must not fill the memory.</summary>
    public bool IsFull => size > LargestMatch;

    public bool HasEntered(int seat) => seats[seat].HasEntered;

    /// <summary>The first frame after which the clients' simulations differed, by their checksums; null while all agree.</summary>
    public int? FrameOutOfStep { get; private set; }

    /// <summary>Seat of the player whose client has reported another checksum than the first client did for the same frame; 0 while all agree.</summary>
    public int SeatOutOfStep { get; private set; }

    /// <summary>Number of frames for which every client has reported the checksum of its simulation.</summary>
    public int VerifiedFrames => keys.Count(frame => frame.Reports >= seats.Length);

    /// <summary>Returns the checksum of the simulation that clients have reported for the frame; null before the first report.</summary>
    public int? KeyAfter(int frame) => frame <= keys.Count && keys[frame - 1] is { Reports: > 0, Key: var key } ? key : null;

    /// <summary>Replaces a player's connection. A client that was started anew does not know the sequence numbers of the old one.</summary>
    public void Reseat(int index, RUDP line) => seats[index] = new Seat(line, index);

    public void Watch(RUDP line) => viewers.Add(new Seat(line, Viewer));

    public void LookAway(RUDP line) => viewers.RemoveAll(viewer => viewer.Line == line);

    /// <summary>Adds a command of the server about the player in a seat to the next frame.</summary>
    public void Order(int seat, OutboundCommand command) => next.PlayerOps.Add(new PlayerOper { Index = seat, OutboundCommand = command });

    /// <summary>
    /// Hands the hero of a player who is gone to the AI, or back. The player's operations are dropped meanwhile: the AI lets go of all keys, and late input would
    /// press them again without ever releasing them.
    /// </summary>
    public void Replace(int seat, bool isGone)
    {
        seats[seat].IsReplaced = isGone;
        Order(seat, isGone ? FrameCommands.HandOver(ComputerLevels.Equal) : FrameCommands.TakeBack());
        if (!isGone) return;
        // Others see the spot that the player has marked, and the sign over a hero whose player looks into the bag. Only the player's client would remove them.
        Order(seat, FrameCommands.SetViewBagFlag(false));
        // The first command about the mark of a player takes one of the map's few colours, even if it clears the mark.
        if (seats[seat].HasMark) Order(seat, FrameCommands.ClearMapMark());
        seats[seat].HasMark = false;
    }

    /// <summary>Handles all messages of players and viewers.</summary>
    public void Receive()
    {
        foreach (Seat seat in Everybody)
        {
            for (int i = 0; i < MostMessages && seat.Line.GetUnpackedMessage() is { } message; i++)
            {
                using (message)
                {
                    try { Handle(seat, message); }
                    catch (Exception failure) { MDebug.LogWarning($"The client in seat {seat.Index} sent a damaged {message.msgID}: {failure.Message}"); }
                }
            }
        }
    }

    public void MakeFrame()
    {
        next.FrameNum = CurrentFrame + 1;
        foreach (Seat seat in seats) seat.MoveWaiting(next.PlayerOps, PlayersRoom / seats.Length);
        var buffer = new byte[next.MostBytes];
        using (var writer = RecyclableStreamWriter.Create(buffer))
        {
            next.Serialize(writer);
            records.Add(buffer[..writer.Position]);
            size += writer.Position + FrameCost;
        }
        next = new FrameOpers();
        byte[] news = News();
        foreach (Seat seat in Everybody)
        {
            (seat.Repeated, seat.HasAsked) = (0, false);
            if (seat.HasEntered) seat.Line.SendMessage(OpCode.REP_LOCKSTEP_DOWNLINK_TOC, news, false);
        }
    }

    IEnumerable<Seat> Everybody => seats.Concat(viewers);

    void Handle(Seat seat, MsgObject message)
    {
        switch (message.msgID)
        {
            case OpCode.REQ_ENTER_BATTLE_TOS:
                LetIn(seat, ProtoUtil.DeserializeProto<enter_battle_tos>(message).frame_number);
                break;
            case OpCode.REQ_LOCKSTEP_UPLINK_TOS when seat.Index != Viewer:
                Take(seat, message);
                break;
            case OpCode.REQ_REQUEST_FRAME_TOS:
                foreach (int frame in ProtoUtil.DeserializeProto<request_frame_tos>(message).frame_list)
                {
                    if (seat.Repeated >= MostRepeated) break;
                    if (frame < 1 || frame > CurrentFrame) continue;
                    seat.Line.SendMessage(OpCode.REP_LOCKSTEP_DOWNLINK_TOC, EntryOf(frame), false);
                    seat.Repeated++;
                }
                break;
            case OpCode.REQ_NETWORK_DELAY_TOS:
                var probe = ProtoUtil.DeserializeProto<network_delay_tos>(message);
                Answer(seat, OpCode.REP_NETWORK_DELAY_TOC, new network_delay_toc { seq = probe.seq, timestamp = probe.timestamp }, false);
                break;
            case OpCode.REQ_REPORT_BATTLE_INFO_TOS when seat.Index != Viewer:
                Compare(seat, ProtoUtil.DeserializeProto<report_battle_info_tos>(message));
                break;
        }
    }

    /// <summary>Queues an operation of a player. The connection tells who the player is, so a client cannot send operations for others.</summary>
    void Take(Seat seat, MsgObject message)
    {
        using var reader = RecyclableStreamReader.Create(message.msgBody, 0, message.getLen());
        if (reader.LeftSize <= sizeof(int)) return;
        int number = reader.ReadInt32();
        reader.Skip(-sizeof(int));
        // Deserialize expects the player's index at the start, where messages of clients have their sequence number. The right index is set afterwards.
        var oper = new PlayerOper();
        if (seat.Waiting.Count >= MostWaiting || !oper.Deserialize(reader) || !seat.KeepNews(oper, number)) return;
        // Clients may not send the commands that tell who is gone or idle, and when a computer player takes over: these come from the server.
        if (oper.OutboundCommand is { Command: FrameOpCode.LoginOrLogout or FrameOpCode.AbortBattle or FrameOpCode.NegativeBattle }) return;
        if (!AllowsRevival && oper.OutboundCommand is { Command: FrameOpCode.ReviceCharacter }) return;
        seat.HasMark |= oper.OutboundCommand is { Command: FrameOpCode.SetMapMark };
        oper.Index = seat.Index;
        seat.Waiting.Enqueue((oper, reader.Position));
    }

    /// <summary>Sends all frames that the client lacks, in pages. Frames without operations are left out.</summary>
    void LetIn(Seat seat, int clientFrame)
    {
        seat.HasEntered = true;
        if (seat.HasAsked || seat.Line.Unsent > MostUnsent) return;
        seat.HasAsked = true;
        int serverFrame = Math.Max(CurrentFrame, 1), missed = Math.Max(0, serverFrame - 1 - clientFrame);
        int[][] pages = clientFrame < 0 ? [[]]
            : [.. Enumerable.Range(clientFrame + 1, missed).Where(frame => HasOperations(records[frame - 1])).Chunk(FramesOnPage).DefaultIfEmpty([])];
        Answer(seat, OpCode.REP_ENTER_BATTLE_TOC, new enter_battle_toc
        { client_frame = clientFrame, server_frame = serverFrame, total_page = pages.Length }, true);
        for (int i = 0; i < pages.Length; i++)
            seat.Line.SendMessage(OpCode.REP_ENTER_BATTLE_FRAMES_TOC, Join(pages[i].Select(EntryOf).Prepend(Numbers(clientFrame, serverFrame, i + 1))), true);
    }

    void Compare(Seat seat, report_battle_info_tos report)
    {
        if (report.frame_number < 1 || report.frame_number > CurrentFrame) return;
        while (keys.Count < report.frame_number) keys.Add(default);
        var (key, reports) = keys[report.frame_number - 1];
        if (reports == 0) key = report.verify_key;
        keys[report.frame_number - 1] = (key, reports + 1);
        if (key == report.verify_key || FrameOutOfStep <= report.frame_number) return;
        (FrameOutOfStep, SeatOutOfStep) = (report.frame_number, seat.Index);
        MDebug.LogWarning($"Desync: the client in seat {seat.Index} reports another checksum for frame {report.frame_number} than the first client");
    }

    static void Answer<T>(Seat seat, OpCode code, T record, bool isReliable) => seat.Line.SendMessage(code, ProtoUtil.SerializeProto(record), isReliable);

    byte[] News()
    {
        byte[] news = EntryOf(CurrentFrame);
        for (int frame = CurrentFrame - 1; frame > Math.Max(CurrentFrame - FramesAtOnce, 0); frame--)
        {
            byte[] entry = EntryOf(frame);
            if (news.Length + entry.Length > LargestMessage) break;
            news = [.. news, .. entry];
        }
        return news;
    }

    /// <summary>True when the frame has operations. The record holds their number in the two bytes after the frame number.</summary>
    static bool HasOperations(byte[] record) => (record[4] | record[5]) != 0;

    byte[] EntryOf(int frame)
    {
        byte[] record = records[frame - 1];
        return [.. Numbers(frame), (byte)(record.Length >> 8), (byte)record.Length, .. record];
    }

    static byte[] Numbers(params ReadOnlySpan<int> numbers)
    {
        var bytes = new byte[numbers.Length * sizeof(int)];
        using var writer = RecyclableStreamWriter.Create(bytes);
        foreach (int number in numbers) writer.Write(number);
        return bytes;
    }

    static byte[] Join(IEnumerable<byte[]> parts) => [.. parts.SelectMany(static part => part)];

    sealed class Seat(RUDP line, int index)
    {
        public readonly RUDP Line = line;
        public readonly int Index = index;
        public bool HasEntered;

        /// <summary>True while the AI plays for the player.</summary>
        public bool IsReplaced;

        /// <summary>True when the player has marked a spot on the map since the AI last took over.</summary>
        public bool HasMark;

        /// <summary>Number of frames that were repeated for this client since the last new frame was made.</summary>
        public int Repeated;

        /// <summary>
        /// True when the client has requested missing frames since the newest frame was made. Until the next frame, its further requests are ignored.
        /// </summary>
        public bool HasAsked;

        // Sequence numbers of the last operations that had a movement, an input on a weapon or skill, and a command.
        int lastMovement, lastWeapon, lastCommand;

        /// <summary>
        /// Operations of the player that no frame has had room for yet, with their size in bytes. None may be dropped: without the release of its key a weapon
        /// would fire on.
        /// </summary>
        public readonly Queue<(PlayerOper Oper, int Size)> Waiting = new();

        /// <summary>
        /// Drops the parts of an operation that are repeats, or that later ones of their kind have overtaken on the way. False when none is left. Other kinds
        /// may overtake a part: a player who walks and aims sends so many operations that commands and shots would often be lost.
        /// </summary>
        public bool KeepNews(PlayerOper oper, int number)
        {
            if (!IsNew(oper.MovementOper, ref lastMovement)) oper.MovementOper = null;
            if (!IsNew(oper.WeaponOper, ref lastWeapon)) oper.WeaponOper = null;
            if (!IsNew(oper.OutboundCommand, ref lastCommand)) oper.OutboundCommand = null;
            return oper.GetMaskBits() != 0;

            bool IsNew(object? part, ref int last)
            {
                if (part is null || number <= last) return false;
                last = number;
                return true;
            }
        }

        public void MoveWaiting(List<PlayerOper> frame, int room)
        {
            if (IsReplaced) Waiting.Clear();
            while (Waiting.TryPeek(out var first) && first.Size <= room)
            {
                frame.Add(Waiting.Dequeue().Oper);
                room -= first.Size;
            }
        }
    }
}
