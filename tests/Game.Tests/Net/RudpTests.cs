using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using DravNet;
using Xunit;

namespace Game.Tests.Net;

public class RudpTests
{
    const OpCode Code = OpCode.REQ_ENTER_BATTLE_TOS;

    [Fact]
    public void TheNextBattleHasASessionOfItsOwn()
    {
        using var server = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0)) { Client = { ReceiveTimeout = 30_000 } };
        IPEndPoint client = new(IPAddress.Any, 0);
        var line = new RUDPConnection();
        foreach (uint session in new uint[] { 7, 8 })
        {
            line.Connect("127.0.0.1", ((IPEndPoint)server.Client.LocalEndPoint!).Port, session);
            uint seen;
            // The thread of the former session may have sent more than one datagram.
            do seen = BinaryPrimitives.ReadUInt32BigEndian(server.Receive(ref client!).AsSpan(2));
            while (seen < session);
            Assert.Equal(session, seen);
        }
        line.Close();
    }

    /// <summary>Format of a datagram: CRC, session, acknowledgement; then length, type, number and pieces of the segment; op code and body.</summary>
    [Fact]
    public void ADatagramHasTheseBytes()
    {
        var sent = new List<string>();
        var end = new RUDP(0x01020304, (bytes, length) =>
        {
            sent.Add(Convert.ToHexString(bytes, 0, length));
            return true;
        });
        end.SendMessage(Code, [0xAA], false);
        end.SendMessage(Code, null, true);
        end.Update(0.015f);

        Assert.Equal(0x31C3, CRCCheck.crc16("123456789"u8.ToArray(), 0, 9));
        Assert.Equal(["0102030400000000" + "000C" + "04" + "00000000" + "0001" + "00003001AA",
            "0102030400000000" + "000B" + "04" + "00000001" + "0001" + "00003001"],
            sent.Select(datagram => datagram[4..]));
    }

    /// <summary>All messages arrive once and in order, also texts that are longer than a datagram.</summary>
    [Fact]
    public void ReliableMessagesArriveOnAnyLine()
    {
        var line = new MemoryLine { Loss = 0.2, Doubled = 0.1, Damaged = 0.1, Delay = 0.04, Jitter = 0.05 };
        var got = new List<int>();
        for (int i = 0; i < 3000; i++)
        {
            if (i < 300) line.Client.SendMessage(Code, Body(i), true);
            line.Step();
            while (line.Server.GetUnpackedMessage() is { } message)
            {
                int number = BitConverter.ToInt32(message.msgBody);
                Assert.Equal(Body(number), message.msgBody[..message.getLen()]);
                got.Add(number);
                message.Release();
            }
        }
        Assert.Equal(Enumerable.Range(0, 300), got);

        static byte[] Body(int number) => [.. BitConverter.GetBytes(number), .. Enumerable.Repeat((byte)number, number % 7 * 1000)];
    }

    [Fact]
    public void AnUnreliableMessageIsSentAtOnceAndOnlyAWindowIsOpen()
    {
        var line = new MemoryLine();
        var datagrams = 0;
        line.IsCut = true;
        for (int i = 0; i < 50; i++) line.Client.SendMessage(Code, new byte[1300], true);
        var counted = new RUDP(7, (_, _) => ++datagrams > 0);
        for (int i = 0; i < 50; i++) counted.SendMessage(Code, new byte[1300], true);
        counted.Update(0);
        Assert.Equal(RUDP.MaxWaitingSendLength, datagrams);

        line.Step();
        line.IsCut = false;
        line.Client.SendMessage(OpCode.REQ_NETWORK_DELAY_TOS, null, false);
        line.Server.Update(0);
        line.Step();
        Assert.Equal(OpCode.REQ_NETWORK_DELAY_TOS, line.Server.GetUnpackedMessage()!.msgID);
    }

    /// <summary>The rows hold the seconds for which the connection is interrupted. Meanwhile the time-outs of both sides grow.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(60)]
    public void TheLineGoesOnSoonAfterACut(double seconds)
    {
        var line = new MemoryLine { Delay = 0.04 };
        line.Client.SendMessage(Code, null, true);
        for (int i = 0; i < 20; i++) line.Step();
        Assert.NotNull(line.Server.GetUnpackedMessage());
        line.IsCut = true;
        line.Client.SendMessage(Code, null, true);
        for (double end = line.Now + seconds; line.Now < end;) line.Step();
        line.IsCut = false;
        double back = line.Now;
        while (line.Server.GetUnpackedMessage() is null)
        {
            line.Step();
            Assert.InRange(line.Now - back, 0, 2.2);
        }
    }
}
