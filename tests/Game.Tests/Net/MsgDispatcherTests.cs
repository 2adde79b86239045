using System;
using System.Collections.Generic;
using DravNet;
using Xunit;

namespace Game.Tests.Net;

public class MsgDispatcherTests
{
    sealed class Link : IConnection
    {
        public readonly Queue<MsgObject> Inbox = new();

        public void Receive(OpCode id, params byte[] body) => Inbox.Enqueue(MsgObject.Create(id, body, 0, body.Length));
        public MsgObject? GetMsg() => Inbox.TryDequeue(out MsgObject? message) ? message : null;
        public void SendMessage(OpCode opCode, byte[] data, bool isReliable) { }
        public void Update(float deltaTime) { }
        public bool IsConnected() => true;
    }

    readonly Link link = new();
    readonly MsgDispatcher dispatcher;
    readonly List<string> calls = new();

    public MsgDispatcherTests() => dispatcher = new MsgDispatcher(link);

    [Fact]
    public void CallbacksRunInOrderUntilTheyAreRemoved()
    {
        MsgDispatcher.MsgCallback first = m => calls.Add("first " + ProtoUtil.DeserializeProto<chat_message_toc>(m).channel);
        MsgDispatcher.MsgCallback second = m => calls.Add("second " + m.getLen());
        dispatcher.RegistMsg(OpCode.REP_CHAT_MESSAGE_TOC, first);
        dispatcher.RegistMsg(OpCode.REP_CHAT_MESSAGE_TOC, second);
        link.Receive(OpCode.REP_CHAT_MESSAGE_TOC, 0x10, 0x03);
        link.Receive(OpCode.REP_HEART_TOC);
        link.Receive(OpCode.REP_CHAT_MESSAGE_TOC);
        dispatcher.Update();
        Assert.Equal(["first 3", "second 2", "first 0", "second 0"], calls);

        calls.Clear();
        dispatcher.UnregistMsg(OpCode.REP_CHAT_MESSAGE_TOC, first);
        link.Receive(OpCode.REP_CHAT_MESSAGE_TOC);
        dispatcher.Update();
        dispatcher.UnregistMsg(OpCode.REP_CHAT_MESSAGE_TOC);
        link.Receive(OpCode.REP_CHAT_MESSAGE_TOC);
        dispatcher.Update();
        Assert.Equal(["second 0"], calls);

        using var log = new LogLines();
        dispatcher.UnregistMsg(OpCode.REP_CHAT_MESSAGE_TOC, second);
        Assert.Equal(["Unregist unknow Message : REP_CHAT_MESSAGE_TOC"], log);
    }

    public static TheoryData<byte[]> Garbage => new()
    {
        new byte[] { 0xFF, 0xFF, 0xFF },
        new byte[] { 0x0A, 0x05, 0x08 },
        new byte[] { 0x0A, 0xFF, 0xFF, 0xFF, 0xFF, 0x07 },
        new byte[] { 0xFA, 0x01, 0xFF, 0xFF, 0xFF, 0xFF, 0x0F },
        Nested(50_000),
    };

    static byte[] Nested(int groups)
    {
        var body = new byte[groups];
        Array.Fill(body, (byte)0x7B);
        return body;
    }

    /// <summary>A damaged message only delays the remaining messages of its frame.</summary>
    [Theory]
    [MemberData(nameof(Garbage))]
    public void AMessageThatDoesNotDecodeBlocksNoOthers(byte[] garbage)
    {
        dispatcher.RegistMsg(OpCode.REP_START_BATTLE_TOC, m => calls.Add("map " + ProtoUtil.DeserializeProto<start_battle_toc>(m).@params.map_id));
        link.Receive(OpCode.REP_START_BATTLE_TOC, garbage);
        link.Receive((OpCode)12345);
        link.Receive(OpCode.REP_START_BATTLE_TOC, 0x12, 0x02, 0x08, 0x09);
        MsgObject bad = link.Inbox.Peek();

        Assert.ThrowsAny<Exception>(dispatcher.Update);
        Assert.Equal(0, bad.getLen());
        dispatcher.Update();
        Assert.Equal(["map 9"], calls);
    }

    [Fact]
    public void MergingReplacesSingleFieldsAndExtendsLists()
    {
        var setup = new start_choose_character_toc { map_id = 1, surplus_time = 2, forbid_character_ids = { 3 } };
        using MsgObject message = MsgObject.Create(OpCode.REP_START_CHOOSE_CHARACTER_TOC, [0x08, 0x09, 0x20, 0x04], 0, 4);
        Assert.Same(setup, ProtoUtil.MergeProto(message, setup));
        Assert.Equal((9, 2), (setup.map_id, setup.surplus_time));
        Assert.Equal([3, 4], setup.forbid_character_ids);
    }

    [Fact]
    public void AMessageGoesBackToThePoolOnce()
    {
        int idle = MsgObject.EnsurePoolCreated().IdleCount;
        MsgObject message = MsgObject.Create(OpCode.REP_HEART_TOC, [1, 2, 3, 4], 1, 2);
        Assert.Equal([2, 3], message.msgBody[..message.getLen()]);
        Assert.Equal([2, 3], message.getBody().ToBytes());
        message.Release();
        message.Release();
        Assert.Equal(idle, MsgObject.EnsurePoolCreated().IdleCount);
    }
}
