using System;
using System.Net;
using System.Net.Sockets;
using Assets.Scripts.AssetsExt;
using DravGame;
using DravNet;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Shell;
using Xunit;

namespace Game.Tests.Net;

/// <summary>A server that takes each line and closes it at once.</summary>
public sealed class LostLineTests : IDisposable
{
    const string Question = "GuiCamera/PopupPanel/Canvas/Question/Panel/";

    readonly TcpListener broken = new(IPAddress.Loopback, 0);
    readonly ClientRun client = new();
    int lines;

    public LostLineTests()
    {
        broken.Start();
        client.Until(ClientRun.Entrance + "Enter");
    }

    public void Dispose()
    {
        client.Dispose();
        broken.Dispose();
    }

    [Fact]
    public void WhoSignsInIsToldAtOnceAndMayTryAgain()
    {
        ServerInfo good = ServerListModule.Instance.GetSelectServerInfo();
        Choose(good with { Port = ((IPEndPoint)broken.LocalEndpoint).Port });
        client.Enter();
        UntilAsked("There is no connection to the server.");
        Assert.Equal(1, lines);
        client.Run.Tap(Question + "Main");
        Choose(good);
        client.Enter();
        client.Until(ClientRun.Home + "Modes");
    }

    [Fact]
    public void TheLobbyGivesUpAfterSomeTries()
    {
        client.Enter();
        client.Until(ClientRun.Home + "Modes");
        Choose(ServerListModule.Instance.GetSelectServerInfo() with { Port = ((IPEndPoint)broken.LocalEndpoint).Port });
        NetManager.TcpClose();
        UntilAsked("The connection to the server was lost.");
        Assert.Equal(GameConst.TcpMaxReconnectTimes, lines);
        client.Run.Tap(Question + "Main");
        client.Until(ClientRun.Entrance + "Enter");
    }

    static void Choose(ServerInfo server)
    {
        ServerListModule.Instance.UpdateServerInfoDb([server]);
        ServerListModule.Instance.SelectServer(server.Id);
    }

    void UntilAsked(string text) => client.Until(() =>
    {
        for (; broken.Pending(); lines++) broken.AcceptSocket().Dispose();
        return World.Find(Question + "Text")?.Get<Text>()!.Content.Trim() == text;
    }, text);
}
