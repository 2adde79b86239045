using System;
using System.Collections.Generic;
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

/// <summary>The client at a server that closes each connection at once, or does not answer its requests.</summary>
public sealed class LostLineTests : IDisposable
{
    const string Question = "GuiCamera/PopupPanel/Canvas/";

    readonly TcpListener broken = new(IPAddress.Loopback, 0);
    readonly ClientRun client = new();
    readonly List<Socket> held = [];
    int lines;
    bool talks;

    public LostLineTests()
    {
        broken.Start();
        client.Until(ClientRun.Entrance + "Enter");
    }

    public void Dispose()
    {
        client.Dispose();
        held.ForEach(static line => line.Dispose());
        broken.Dispose();
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void AFailedSignInIsReportedAndCanBeTriedAgain(bool talks)
    {
        this.talks = talks;
        ServerInfo good = ServerListModule.Instance.GetSelectServerInfo();
        Choose(good with { Port = ((IPEndPoint)broken.LocalEndpoint).Port });
        client.Enter();
        UntilAsked("There is no connection to the server.");
        Assert.Equal(1, lines);
        client.Run.Tap(Question + "Button_OK");
        Choose(good);
        client.Enter();
        client.Until(ClientRun.Home + "Modes");
    }

    [Fact]
    public void GoingBackBeforeTheServerAnswersIsNoFailure()
    {
        Choose(ServerListModule.Instance.GetSelectServerInfo() with { Port = ((IPEndPoint)broken.LocalEndpoint).Port });
        client.Enter();
        client.Until(broken.Pending, "the connection");
        held.Add(broken.AcceptSocket());
        client.Until(() => held[0].Available > 0, "the log-in");
        NetManager.GoBackFromSigningIn();
        client.Run.Frames(10);
        Assert.Null(World.Find(Question + "Text_Content"));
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
        client.Run.Tap(Question + "Button_OK");
        client.Until(ClientRun.Entrance + "Enter");
    }

    static void Choose(ServerInfo server)
    {
        ServerListModule.Instance.UpdateServerInfoDb([server]);
        ServerListModule.Instance.SelectServer(server.Id);
    }

    void UntilAsked(string text) => client.Until(() =>
    {
        for (; broken.Pending(); lines++)
        {
            Socket line = broken.AcceptSocket();
            if (talks) held.Add(line);
            else line.Dispose();
        }
        byte[] beat = FrameReader.Frame(OpCode.REP_HEART_TOC, ProtoUtil.SerializeProto(new heart_toc()), out int length);
        foreach (Socket line in held) line.Send(beat.AsSpan(0, length), SocketFlags.None, out _);
        return World.Find(Question + "Text_Content")?.Get<Text>()!.Content.Trim() == text;
    }, text);
}
