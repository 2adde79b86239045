using System;
using System.Collections.Generic;
using System.Net;
using System.Text;
using System.Threading;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Running;
using Engine.Scenes;
using Game.Tests.Content;
using Kessbar;
using Xunit;

namespace Game.Tests.Net;

public sealed class ServerListTests : IDisposable
{
    readonly Headless run = Headless.Start(ContentFolder.Path);
    readonly HttpListener server = new();

    public ServerListTests()
    {
        TableContent.Current = new TableContent(ContentFolder.Path);
        new SceneObject("MainLoop").Add<MainLoop>();
        AppConst.SocketIP = $"127.0.0.1:{FreePort.Find()}";
        server.Prefixes.Add($"http://{AppConst.SocketIP}/");
        server.Start();
    }

    public void Dispose()
    {
        server.Close();
        StaticState.Reset();
        run.Dispose();
    }

    [Theory]
    [InlineData(2, """{"Id":1,"last_timestamp":5},{"Id":2,"last_timestamp":9},{"Id":3,"last_timestamp":9}""")]
    [InlineData(7, """{"Id":1,"last_timestamp":-1}""")]
    [InlineData(7, "null")]
    public void TheLastServerIsChosenElseTheFirstRecommended(int chosen, string registered)
    {
        string servers = registered == "null" ? registered : $"[{registered}]";
        Assert.Null(Ask($$$"""{"info":{"registered_server_list":{{{servers}}},"recommend_server_list":[{"Id":7},{"Id":8}]}}"""));
        Assert.Equal(chosen, ServerListModule.Instance.GetSelectServerInfo().Id);
        ServerListModule.Instance.SelectServer(8);
        Assert.Equal(8, ServerListModule.Instance.GetSelectServerInfo().Id);
    }

    [Theory]
    [InlineData(208, "")]
    [InlineData(208, """{"ret":3,"info":{}}""")]
    [InlineData(209, "<html>")]
    [InlineData(209, "{}")]
    public void ABadAnswerIsTold(int tip, string answer) => Assert.Equal(tip, Ask(answer));

    /// <summary>Returns the id of the error message; null without an error.</summary>
    int? Ask(string answer)
    {
        var tips = new List<int?>();
        ServerListModule.Instance.StartGetServerList(_ => tips.Add(null), tip => tips.Add(tip));
        _ = Answer();
        for (int i = 0; i < 30_000 && tips.Count == 0; i++)
        {
            Thread.Sleep(1);
            run.Frames(1, 0.001f);
        }
        return Assert.Single(tips);

        async System.Threading.Tasks.Task Answer() => (await server.GetContextAsync()).Response.Close(Encoding.UTF8.GetBytes(answer), false);
    }
}
