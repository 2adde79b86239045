using System;
using System.Collections.Generic;
using System.IO;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;
using Assets.Scripts;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using DravNet;
using Engine.Running;
using Game.Tests.Content;
using Xunit;
using static Game.Tests.Net.ServedClient;
using Task = System.Threading.Tasks.Task;

namespace Game.Tests.Net;

public sealed class LocalServersTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose()
    {
        StaticState.Reset();
        Directory.Delete(folder, true);
    }

    /// <summary>On the second day the servers run in another folder, and the players come in another order.</summary>
    [Fact]
    public async Task PlayersAreThemselvesWhoeverHasStartedTheServers()
    {
        SavedAccount[] windows = [new(), new()];
        long[] ids = [0, 0];
        foreach (int day in new[] { 0, 1 })
        {
            int port = FreePort();
            var lobby = new LocalLobby(Path.Combine(folder, $"{day}"));
            using var gateway = new LocalGateway(port, 0, []) { Players = lobby.Named };
            for (int i = 0; i < windows.Length; i++)
            {
                int who = i ^ day;
                (windows[who].Id, string token, _) = await Open(port, windows[who]);
                LocalPlayer player = lobby.Enter(windows[who].Id, gateway.Find($"{windows[who].Id}", token));
                if (day == 0) (ids[who], player.Record.Name, player.Record.Gold, player.Record.Revision) = (player.Id, $"Lily {who}", 50 + who, 1);
                Assert.Equal((ids[who], $"Lily {who}", 50 + who), (player.Id, player.Name, player.Record.Gold));
                windows[who].Take(player.Record.ToText());
            }
            // Whoever names somebody else's account without the key to it is a stranger.
            Assert.DoesNotContain((await Open(port, new SavedAccount { Id = ids[0] })).Id, ids);
        }
    }

    /// <summary>Else a friend who shares the folder would be taken for them.</summary>
    [Fact]
    public void PlayersWhoseFileIsDamagedAreThemselves()
    {
        StaticState.Reset();
        using Headless run = Headless.Start();
        SavedAccount player = SavedAccount.From("""{"Id":7,"Key":"secret","Record":{"Name":"Lily"}}""")!;
        for (int i = 0; i < 2; i++) Assert.Null(player.Save());
        File.WriteAllText(Path.Combine(run.Facts.SavedFolder, "accounts", "7.json"), """{"Id":7,"Key":""");
        Assert.Equal(("secret", "Lily"), (Assert.Single(SavedAccount.All).Key, SavedAccount.All[0].Record!.Name));
    }

    static async Task<(long Id, string Token, StreamReader Lease)> Open(int port, SavedAccount window)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, $"http://127.0.0.1:{port}/account") { Content = new StringContent(window.ToText()) };
        HttpResponseMessage answer = await new HttpClient().SendAsync(request, HttpCompletionOption.ResponseHeadersRead, TestContext.Current.CancellationToken);
        var lease = new StreamReader(await answer.Content.ReadAsStreamAsync());
        string[] words = (await lease.ReadLineAsync())!.Split(' ');
        return (long.Parse(words[0]), words[1], lease);
    }

    /// <summary>Their own process has no terminal.</summary>
    [Fact]
    public async Task WindowsAreToldWhatGoesWrongAtTheServers()
    {
        int port = FreePort();
        using var gateway = new LocalGateway(port, 0, new(["first", "second"]));
        using StreamReader lease = (await Open(port, new SavedAccount())).Lease;
        var late = TestContext.Current.CancellationToken;
        Assert.Equal(["!first", "!second", ""], [await lease.ReadLineAsync(late), await lease.ReadLineAsync(late), await lease.ReadLineAsync(late)]);
    }

    [Fact]
    public void TheJournalOfAMatchInWhichClientsDisagreeIsKeptBesideItsRecording()
    {
        using Headless run = Headless.Start(ContentFolder.Path);
        using var lines = new RUDPListener();
        using var server = new LocalGameServer(lines, folder);
        var player = new LocalPlayer(5, new PlayerRecord { Name = "../Ada" });
        battle_crash_toc notice = server.Matches.Journals!.Ask(77, player, 20, true);
        LockStepCrashReport.LogsReportTask(new Queue<string>(["first\n", "second\n"]), 2, 1, 20, 77, notice);
        string records = Path.Combine(folder, "Records");
        Assert.True(SpinWait.SpinUntil(() =>
        {
            server.Update(0.01);
            return Directory.Exists(records) && Directory.GetFiles(records).Length > 0;
        }, 5000));
        Assert.EndsWith("first\nsecond\n", File.ReadAllText(Assert.Single(Directory.GetFiles(records, $"77_{AssetsMgtConst.BuildNum}_Log_*Ada_5_*.dump"))));
    }

    /// <summary>Whoever adds a map and starts again at once meets servers that know it.</summary>
    [Fact]
    public async Task ServersWithoutAWindowEndWhenTheTablesHaveChanged()
    {
        TableContent.Current = new TableContent(folder);
        using var servers = new LocalServers(FreePort(), folder);
        Directory.CreateDirectory(Path.Combine(folder, "tables"));
        await File.WriteAllTextAsync(Path.Combine(folder, "tables", "Map.csv"), "", TestContext.Current.CancellationToken);
        await Task.Run(servers.Run, TestContext.Current.CancellationToken).WaitAsync(TimeSpan.FromSeconds(5), TestContext.Current.CancellationToken);
    }
}
