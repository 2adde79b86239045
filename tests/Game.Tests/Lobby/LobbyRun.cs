using System;
using System.Collections.Generic;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using DravNet;
using Engine.Running;
using Game.Tests.Content;
using Kessbar;

namespace Game.Tests.Lobby;

/// <summary>Base of tests with a signed-in player. Calls of the client's scripts are recorded in Calls instead of being run.</summary>
public abstract class LobbyRun : IDisposable
{
    protected const int Me = 7;

    protected readonly Headless run = Headless.Start(ContentFolder.Path);
    readonly ScriptCalls scripts = new();

    protected LobbyRun()
    {
        StaticState.Reset();
        TableContent.Current = new TableContent(ContentFolder.Path);
        Util.Host = scripts;
        DravNetworkManager.Instance.SetMainSocketPlayer(new SocketPlayer(Me, "Ada", 1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0));
    }

    protected List<string> Calls => scripts.Lines;

    public virtual void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static MsgObject Said<T>(OpCode code, T record)
    {
        byte[] body = ProtoUtil.SerializeProto(record);
        return MsgObject.Create(code, body, 0, body.Length);
    }

    /// <summary>Runs an action and returns the names of the messages that were sent meanwhile, out of those in <c>heard</c>.</summary>
    protected static string Told(Action act, params MessageLocal[] heard)
    {
        var told = new List<MessageLocal>();
        foreach (MessageLocal message in heard) MessageManager.RegistMessage(message, _ => told.Add(message));
        act();
        return string.Join(" ", told);
    }
}
