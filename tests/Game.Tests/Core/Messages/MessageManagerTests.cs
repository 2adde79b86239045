using System;
using System.Collections.Generic;
using DravGame;
using DravGame.Framework;
using Xunit;

namespace Game.Tests.Core.Messages;

public sealed class MessageManagerTests : IDisposable
{
    readonly List<string> calls = new();

    public void Dispose() => StaticState.Reset();

    [Fact]
    public void HandlersRunInOrderAndChangesWaitForTheNextMessage()
    {
        MessageFunc last = _ => calls.Add("last");
        MessageFunc first = _ =>
        {
            calls.Add("first");
            MessageManager.UnRegistMessage(MessageLocal.BAG_USE, last);
        };
        MessageManager.RegistMessage(MessageLocal.BAG_USE, first);
        MessageManager.RegistMessage(MessageLocal.BAG_USE, last);
        MessageManager.RegistMessage(MessageLocal.BAG_USE, last);

        MessageManager.DispatchMessage(MessageLocal.BAG_USE);
        MessageManager.DispatchMessage(MessageLocal.BAG_USE);
        MessageManager.DispatchMessage(MessageLocal.BAG_USE);

        Assert.Equal(["first", "last", "last", "first", "last", "first"], calls);
    }

    [Fact]
    public void AMessageSentByAHandlerLeavesTheOuterOneIntact()
    {
        MessageManager.RegistMessage(MessageLocal.MAIL_READ, msg => calls.Add($"inner {msg.GetParam(0)}"));
        MessageManager.RegistMessage(MessageLocal.BAG_USE, msg =>
        {
            MessageManager.DispatchMessage(MessageLocal.MAIL_READ, 2);
            calls.Add($"outer {msg.GetParam(0)}");
        });
        MessageManager.DispatchMessage(MessageLocal.BAG_USE, 1);

        Assert.Equal(["inner 2", "outer 1"], calls);
    }

    [Fact]
    public void InitDropsAllHandlers()
    {
        MessageManager.RegistMessage(MessageLocal.BAG_USE, _ => calls.Add("old"));
        MessageManager.Instance.Init();
        MessageManager.RegistMessage(MessageLocal.BAG_USE, _ => calls.Add("new"));
        MessageManager.DispatchMessage(MessageLocal.BAG_USE);

        Assert.Equal(["new"], calls);
    }

    [Fact]
    public void ParametersAreReadStrictly()
    {
        var msg = new Message();
        msg.SetData(MessageType.Client, 3, 7, MessageLocal.BAG_SELL, 5L, "text", null);

        Assert.Equal(7, msg.GetParam<int>(0));
        Assert.Equal(2, msg.GetParam<int>(1));
        Assert.Equal(0, msg.GetParam<int>(5));
        Assert.Null(msg.GetParam(-1));
        Assert.Null(msg.GetParam<string>(4));
        Assert.Throws<InvalidCastException>(() => msg.GetParam<int>(2));
        Assert.Throws<InvalidCastException>(() => msg.GetParam<Message>(3));
        Assert.Throws<NullReferenceException>(() => msg.GetParam<int>(4));
    }
}
