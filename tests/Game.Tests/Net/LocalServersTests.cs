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

    [Fact]
    public async Task WhoeverIsMissingInAMatchGetsTheirOwnAccountAgain()
    {
        int port = FreePort();
        using var gateway = new LocalGateway(port, 0, []) { Awaited = static () => 3 };
        using var client = new HttpClient();
        Assert.StartsWith("3 ", await Ask());
        Assert.StartsWith("1 ", await Ask());

        async Task<string> Ask() =>
            (await new StreamReader(await client.GetStreamAsync($"http://127.0.0.1:{port}/account",
                TestContext.Current.CancellationToken)).ReadLineAsync(TestContext.Current.CancellationToken))!;
    }

    /// <summary>Their own process has no terminal.</summary>
    [Fact]
    public async Task WindowsAreToldWhatGoesWrongAtTheServers()
    {
        var late = TestContext.Current.CancellationToken;
        int port = FreePort();
        using var gateway = new LocalGateway(port, 0, new(["first", "second"]));
        using var client = new HttpClient();
        using var lease = new StreamReader(await client.GetStreamAsync($"http://127.0.0.1:{port}/account", late));
        Assert.StartsWith("1 ", await lease.ReadLineAsync(late));
        Assert.Equal(["first", "second", ""], [await lease.ReadLineAsync(late), await lease.ReadLineAsync(late), await lease.ReadLineAsync(late)]);
    }

    [Fact]
    public void TheJournalOfAMatchInWhichClientsDisagreeIsKeptBesideItsRecording()
    {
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
        Assert.EndsWith("first\nsecond\n", File.ReadAllText(Assert.Single(Directory.GetFiles(records, "77_*_Log_*Ada_5_*.dump"))));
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
