using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.Framework;
using DravNet;
using Game.Tests;
using Game.Tests.Net;
using Xunit;

namespace Servers.Tests;

/// <summary>Attacks on the servers by peers that send arbitrary data with valid checksums.</summary>
public sealed class IntruderTests : IDisposable
{
    const int Datagrams = 200_000;

    readonly System.Random chance = new(11);
    readonly string folder = System.IO.Directory.CreateTempSubdirectory().FullName;
    readonly RUDPListener lines = new();

    public void Dispose()
    {
        StaticState.Reset();
        lines.Dispose();
        System.IO.Directory.Delete(folder, true);
    }

    /// <summary>One player sends only damaged, doubled, foreign and premature data. The operations and frames of the other player are not affected.</summary>
    [Fact]
    public void ABattleGoesOnWhateverAPlayerSends()
    {
        var good = new MemoryLine();
        var bad = new RUDP(9, static (_, _) => true);
        var battle = new RelayedBattle([good.Server, bad]);
        good.Client.SendMessage(OpCode.REQ_ENTER_BATTLE_TOS, ProtoUtil.SerializeProto(new enter_battle_tos()), true);
        List<byte[]> samples = Samples(9);
        long before = 0;
        for (int i = 0; i < Datagrams; i++)
        {
            if (i == Datagrams / 2) before = GC.GetTotalMemory(true);
            byte[] sample = samples[chance.Next(samples.Count)], datagram = Mutated(sample);
            // Most datagrams have the session number of the sender.
            if (datagram.Length > 6 && chance.Next(8) != 0) sample.AsSpan(2, 4).CopyTo(datagram.AsSpan(2));
            if (datagram.Length > 2) BinaryPrimitives.WriteUInt16BigEndian(datagram, CRCCheck.crc16(datagram, 2, datagram.Length));
            bad.Recv(datagram, datagram.Length);
            if (i % 100 != 0) continue;
            good.Step();
            bad.Update(MemoryLine.Pass);
            battle.Receive();
            battle.MakeFrame();
        }
        Assert.InRange(GC.GetTotalMemory(true) - before, long.MinValue, 8 << 20);
        Assert.Equal(Datagrams / 100, battle.CurrentFrame);

        var frames = new List<FrameOpers>();
        while (good.Client.GetUnpackedMessage() is { } message)
        {
            if (message.msgID != OpCode.REP_LOCKSTEP_DOWNLINK_TOC) continue;
            frames.Add(FrameIn(message));
        }
        Assert.True(frames.Count > Datagrams / 100 - 5);
        Assert.All(frames.SelectMany(frame => frame.PlayerOps), oper => Assert.Equal(1, oper.Index));
    }

    /// <summary>Each player sends more operations than a frame has room for, and releases the fire key at the end.</summary>
    [Fact]
    public void OrdersOfTwelvePlayersAtOnceWaitAndComeWhole()
    {
        const int Orders = 20;
        MemoryLine[] lines = [.. Enumerable.Range(0, 12).Select(static _ => new MemoryLine())];
        var battle = new RelayedBattle(lines.Select(static line => line.Server));
        foreach (MemoryLine line in lines)
        {
            line.Client.SendMessage(OpCode.REQ_ENTER_BATTLE_TOS, ProtoUtil.SerializeProto(new enter_battle_tos()), false);
            for (int i = 1; i <= Orders; i++)
                Send(line, i, new PlayerOper { OutboundCommand = new OutboundCommand { Command = FrameOpCode.UseItem, ParamBytes = new byte[62] } });
            Send(line, Orders + 1, new PlayerOper { WeaponOper = new WeaponOper { InputType = (int)InputType.Up } });
        }
        battle.Receive();
        for (int i = 0; i < 10; i++)
        {
            battle.MakeFrame();
            lines[3].Step();
        }
        var came = new List<PlayerOper>();
        while (lines[3].Client.GetUnpackedMessage() is { } message)
        {
            if (message.msgID != OpCode.REP_LOCKSTEP_DOWNLINK_TOC) continue;
            Assert.InRange(message.getLen(), 1, 4000);
            came.AddRange(FrameIn(message).PlayerOps);
        }
        Assert.All(came.GroupBy(static oper => oper.Index),
            static player => Assert.Equal((Orders + 1, Orders), (player.Count(), player.ToList().FindIndex(static oper => oper.WeaponOper is not null))));
        Assert.Equal(12 * (Orders + 1), came.Count);
    }

    /// <summary>Datagrams can arrive in another order and twice. A movement that comes after a later one is out of date, but not the shot beside it.</summary>
    [Fact]
    public void CommandsAndShotsCountOnceAlsoWhenAMovementHasOvertakenThem()
    {
        var line = new MemoryLine();
        var battle = new RelayedBattle([line.Server]);
        line.Client.SendMessage(OpCode.REQ_ENTER_BATTLE_TOS, ProtoUtil.SerializeProto(new enter_battle_tos()), false);
        PlayerOper walk = new() { MovementOper = new MovementOper() }, use = new() { OutboundCommand = new OutboundCommand { Command = FrameOpCode.UseItem } },
            walkAndShoot = new() { MovementOper = new MovementOper(), WeaponOper = new WeaponOper() };
        foreach ((int number, PlayerOper oper) in new[] { (3, walk), (2, use), (1, walkAndShoot), (2, use) }) Send(line, number, oper);
        battle.Receive();
        battle.MakeFrame();
        line.Step();
        MsgObject? message;
        while ((message = line.Client.GetUnpackedMessage())?.msgID != OpCode.REP_LOCKSTEP_DOWNLINK_TOC) Assert.NotNull(message);
        Assert.Equal([PlayerOper.MaskMove, 1, PlayerOper.MaskWeapon], FrameIn(message!).PlayerOps.Select(static oper => oper.GetMaskBits()));
    }

    /// <summary>A player can neither hand over a hero to a computer player, nor revive before the time.</summary>
    [Fact]
    public void CommandsOfTheServerAreNotTakenFromAPlayer()
    {
        var line = new MemoryLine();
        var battle = new RelayedBattle([line.Server]);
        FrameOpCode[] sent = [FrameOpCode.LoginOrLogout, FrameOpCode.AbortBattle, FrameOpCode.NegativeBattle, FrameOpCode.ReviceCharacter, FrameOpCode.UseItem];
        for (int i = 0; i < sent.Length; i++)
        {
            Send(line, i + 1, new PlayerOper { OutboundCommand = new OutboundCommand { Command = sent[i], ParamBytes = [0, 0] } });
        }
        line.Client.SendMessage(OpCode.REQ_ENTER_BATTLE_TOS, ProtoUtil.SerializeProto(new enter_battle_tos()), false);
        line.Step();
        battle.Receive();
        battle.MakeFrame();
        line.Step();
        while (line.Client.GetUnpackedMessage() is { } message)
        {
            if (message.msgID != OpCode.REP_LOCKSTEP_DOWNLINK_TOC) continue;
            Assert.Equal(FrameOpCode.UseItem, Assert.Single(FrameIn(message).PlayerOps).OutboundCommand!.Command);
            return;
        }
        Assert.Fail("no frame came");
    }

    /// <summary>Each request to enter the match is answered with all frames of the match.</summary>
    [Fact]
    public void AskingForTheMatchAgainAndAgainFillsNoMemory()
    {
        const int Frames = 2000, Requests = 3000;
        RUDP server = null!;
        var client = new RUDP(9, (bytes, length) => server.Recv(bytes, length));
        server = new RUDP(9, static (_, _) => true);
        var battle = new RelayedBattle([server]);
        for (int i = 0; i < Frames; i++)
        {
            battle.Order(0, FrameCommands.TakeBack());
            battle.MakeFrame();
        }
        byte[] request = ProtoUtil.SerializeProto(new enter_battle_tos());
        for (int i = 0; i < Requests; i++)
        {
            client.SendMessage(OpCode.REQ_ENTER_BATTLE_TOS, request, false);
            battle.Receive();
            battle.MakeFrame();
        }
        Assert.InRange(server.Unsent, 1000, 2200);
    }

    /// <summary>Each requested frame is sent at once, which delays the next frame for all other players.</summary>
    [Fact]
    public void AskingForAllFramesAtOnceBringsSome()
    {
        int sent = 0;
        RUDP server = null!;
        var client = new RUDP(9, (bytes, length) => server.Recv(bytes, length));
        server = new RUDP(9, (_, _) => ++sent > 0);
        var battle = new RelayedBattle([server]);
        for (int i = 0; i < 500; i++) battle.MakeFrame();
        var request = new request_frame_tos();
        request.frame_list.AddRange(Enumerable.Range(1, 20));
        for (int i = 0; i < 100; i++) client.SendMessage(OpCode.REQ_REQUEST_FRAME_TOS, ProtoUtil.SerializeProto(request), false);
        battle.Receive();
        Assert.InRange(sent, 20, 200);
    }

    /// <summary>A client's requests above the limit for an update have to wait. With far too many waiting requests the connection is closed.</summary>
    [Theory]
    [InlineData(500, true)]
    [InlineData(5000, false)]
    public void AClientWithManyRequestsDoesNotDelayOthers(int requests, bool mayStay)
    {
        using var server = new LocalGameServer(lines, folder) { FindWindow = static (_, _) => new WindowLease("", "", null) };
        using var greedy = new System.Net.Sockets.TcpClient("127.0.0.1", server.Port);
        LogIn(greedy, "1");
        UpdateUntil(server, IsHere);
        byte[] heart = FrameReader.Frame(OpCode.REQ_HEART_TOS, ProtoUtil.SerializeProto(new heart_tos()), out int length)[..length];
        greedy.GetStream().Write([.. Enumerable.Repeat(heart, requests).SelectMany(static bytes => bytes)]);
        System.Threading.Thread.Sleep(50);
        for (int i = 0; i < 3; i++) server.Update(0.01);
        int answers = 0;
        var reader = new FrameReader();
        // Some answers are sent only when the client has read others. An update of no length handles no more requests.
        for (int i = 0; i < 50; i++, server.Update(0))
            if (greedy.Available > 0) reader.Read(greedy.Client, message => answers += message.msgID == OpCode.REP_HEART_TOC ? 1 : 0);
        Assert.InRange(answers, 0, 23);
        if (mayStay) Assert.True(IsHere());
        else UpdateUntil(server, () => !IsHere());

        bool IsHere() => server.Matches.Lobby.Find(1) is { IsHere: true };
    }

    /// <summary>A client that logs in with a second account is logged out from the first.</summary>
    [Fact]
    public void AClientIsOnePlayerAtATime()
    {
        using var server = new LocalGameServer(lines, folder) { FindWindow = static (_, _) => new WindowLease("", "", null) };
        using var line = new System.Net.Sockets.TcpClient("127.0.0.1", server.Port);
        LogIn(line, "1");
        LogIn(line, "2");
        LocalLobby lobby = server.Matches.Lobby;
        UpdateUntil(server, () => lobby.Find(2) is { IsHere: true });
        Assert.False(lobby.Find(1)!.IsHere);

        // Among several log-ins of a player that were handled in one update, the last one counts.
        using var early = new System.Net.Sockets.TcpClient("127.0.0.1", server.Port);
        using var late = new System.Net.Sockets.TcpClient("127.0.0.1", server.Port);
        LogIn(early, "3");
        LogIn(late, "3");
        System.Threading.Thread.Sleep(50);
        server.Update(0.01);
        early.Dispose();
        server.Update(0.01);
        UpdateUntil(server, () => lobby.Find(3) is { IsHere: true });

        // Connections without a log-in do not block others, nor do those that a player has left behind.
        var silentOnes = System.Linq.Enumerable.Range(0, 300).Select(i =>
        {
            var one = new System.Net.Sockets.TcpClient("127.0.0.1", server.Port);
            if (i is > 0 and < 280) LogIn(one, "4");
            server.Update(0.01);
            return one;
        }).ToList();
        Assert.False(silentOnes[^1].Client.Poll(1000, System.Net.Sockets.SelectMode.SelectRead));
        Assert.Equal(0, silentOnes[0].GetStream().Read(new byte[1]));
        silentOnes.ForEach(static one => one.Dispose());
        server.Update(0.01);
        Assert.True(lobby.Find(2)!.IsHere);

        // A connection without a log-in is closed after some time.
        using var silent = new System.Net.Sockets.TcpClient("127.0.0.1", server.Port);
        server.Update(1);
        UpdateUntil(server, () => silent.Client.Poll(0, System.Net.Sockets.SelectMode.SelectRead), 100);
        Assert.Equal(0, silent.GetStream().Read(new byte[1]));
        Assert.True(lobby.Find(2)!.IsHere);
    }

    /// <summary>Data that was sent may arrive a moment later, so the server is updated until they have had their effect.</summary>
    static void UpdateUntil(LocalGameServer server, Func<bool> isSo, double seconds = 0.01) => Assert.True(System.Threading.SpinWait.SpinUntil(() =>
    {
        server.Update(seconds);
        return isSo();
    }, 30_000));

    static void LogIn(System.Net.Sockets.TcpClient line, string account)
    {
        byte[] body = ProtoUtil.SerializeProto(new account_login_tos { platform_info = new pb_platform_info { app_uid = account } });
        line.GetStream().Write(FrameReader.Frame(OpCode.REQ_ACCOUNT_LOGIN_TOS, body, out int length), 0, length);
    }

    [Fact]
    public void AStreamOfAnythingIsReadOrEnds()
    {
        int taken = 0, ended = 0;
        var frame = FrameReader.Frame(OpCode.REQ_HEART_TOS, ProtoUtil.SerializeProto(new heart_tos { timestamp = 5 }), out int length)[..length];
        using var log = new LogLines();
        var reader = new FrameReader();
        for (int i = 0; i < Datagrams; i++)
        {
            byte[] bytes = Mutated(frame);
            if (reader.Take(bytes, message => { taken++; message.Release(); })) continue;
            ended++;
            reader.Reset();
        }
        Assert.True(taken > 100 && ended > 10, $"{taken} messages, {ended} ends");
    }

    internal static void Send(MemoryLine line, int number, PlayerOper oper)
    {
        var bytes = new byte[PlayerOper.MostBytes];
        using var writer = RecyclableStreamWriter.Create(bytes);
        writer.Write(number);
        oper.Serialize(writer);
        line.Client.SendMessage(OpCode.REQ_LOCKSTEP_UPLINK_TOS, bytes, writer.Position, false);
        line.Step();
    }

    /// <summary>Reads the newest frame in a message.</summary>
    internal static FrameOpers FrameIn(MsgObject message)
    {
        var frame = new FrameOpers();
        Assert.True(frame.Deserialize(RecyclableStreamReader.Create(message.msgBody, 6, message.getLen())));
        return frame;
    }

    static List<byte[]> Samples(uint session)
    {
        var samples = new List<byte[]>();
        var peer = new RUDP(session, (bytes, length) =>
        {
            samples.Add(bytes[..length]);
            return true;
        });
        var oper = new byte[64];
        using (var writer = RecyclableStreamWriter.Create(oper))
        {
            writer.Write(1);
            new PlayerOper { MovementOper = new MovementOper { MoveDir = VInt3.forward } }.Serialize(writer);
            peer.SendMessage(OpCode.REQ_LOCKSTEP_UPLINK_TOS, oper, writer.Position, false);
        }
        peer.SendMessage(OpCode.REQ_ENTER_BATTLE_TOS, ProtoUtil.SerializeProto(new enter_battle_tos()), true);
        peer.SendMessage(OpCode.REQ_REQUEST_FRAME_TOS, ProtoUtil.SerializeProto(new request_frame_tos { frame_list = { 1, 2, 3 } }), false);
        peer.SendMessage(OpCode.REQ_REPORT_BATTLE_INFO_TOS, ProtoUtil.SerializeProto(new report_battle_info_tos { frame_number = 1, verify_key = 3 }), true);
        peer.SendMessage(OpCode.REQ_NETWORK_DELAY_TOS, ProtoUtil.SerializeProto(new network_delay_tos()), false);
        peer.Update(0);
        return samples;
    }

    byte[] Mutated(byte[] sample)
    {
        byte[] bytes = [.. sample];
        if (chance.Next(4) == 0) Array.Resize(ref bytes, chance.Next(1, bytes.Length * 2));
        for (int changes = chance.Next(4); changes > 0; changes--) bytes[chance.Next(bytes.Length)] = chance.Next(3) switch
        {
            0 => 0,
            1 => 0xFF,
            _ => (byte)chance.Next(256),
        };
        return bytes;
    }
}
