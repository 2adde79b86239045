using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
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
using Task = System.Threading.Tasks.Task;

namespace Servers.Tests;

public sealed class LocalServersTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose()
    {
        StaticState.Reset();
        Directory.Delete(folder, true);
    }

    /// <summary>The players log in at servers that run in the folders of different windows.</summary>
    [Fact]
    public async Task PlayersKeepTheirRecordsAtTheServersOfOthers()
    {
        SavedAccount lily = new(), max = new();
        Assert.Equal((0, 0), (await Play("hers", lily, 50), await Play("hers", max, 7)));
        // Changes by other players at these servers must not outweigh what the player earns elsewhere.
        var home = new LocalLobby(Path.Combine(folder, "hers"));
        PlayerRecord away = home.Find(lily.Id)!.Record;
        for (int friend = 1; friend < 9; friend++)
        {
            away.FriendRequests.Add(friend);
            home.Save();
            home.Close();
        }
        Assert.Equal((7, 50), (await Play("his", max, 2), await Play("his", lily, 20)));
        Assert.Equal((70, 9), (await Play("hers", lily, 1), await Play("hers", max, 1)));
        Assert.Equal((71, 10), (await Play("new", lily, 0), await Play("new", max, 0)));
        // A window that sends the account number without the key gets another account.
        Assert.Equal(0, await Play("new", new SavedAccount { Id = lily.Id }, 0));
    }

    /// <summary>Signs a player in at servers in this folder, where they earn gold.</summary>
    /// <returns>The gold that the player had before.</returns>
    async Task<int> Play(string place, SavedAccount window, int earned)
    {
        int port = FreePort.Find();
        var lobby = new LocalLobby(Path.Combine(folder, place));
        using var gateway = new LocalGateway(port, 0, []) { Players = lobby.Named };
        (window.Id, string token, StreamReader lease) = await Open(port, window);
        // A second window with the same player is refused.
        await Assert.ThrowsAsync<HttpRequestException>(() => Open(port, window));
        WindowLease seat = gateway.Find($"{window.Id}", token)!;
        Assert.Null(gateway.Find($"{window.Id}", token[1..]));
        PlayerRecord record = lobby.Enter(window.Id, seat).Record;
        int gold = record.Gold;
        (record.Name, record.Gold) = ("Lily", gold + earned);
        lobby.Close();
        string line;
        do line = (await lease.ReadLineAsync(TestContext.Current.CancellationToken))!;
        while (line == "");
        window.Take(line[1..]);
        return gold;
    }

    /// <summary>Servers that were out of reach for a while may send a record from before the player went on elsewhere.</summary>
    [Theory]
    [InlineData("""{"Name":"Old","Revision":4}""", false), InlineData("{", false), InlineData("""{"Name":"New","Revision":5}""", true)]
    public void AnOlderRecordDoesNotReplaceANewerOne(string sent, bool isTaken)
    {
        SavedAccount player = SavedAccount.From("""{"Key":"secret","Record":{"Name":"Lily","Revision":5}}""")!;
        Assert.Equal((isTaken, isTaken ? "New" : "Lily"), (player.Take(sent), player.Record!.Name));
    }

    /// <summary>The key of an account is stored only in the account's file: a player who loses it has to begin anew.</summary>
    [Fact]
    public void ADamagedAccountFileIsReplacedByItsPreviousVersion()
    {
        StaticState.Reset();
        using Headless run = Headless.Start();
        SavedAccount player = SavedAccount.From("""{"Id":7,"Key":"secret","Record":{"Name":"Lily"}}""")!;
        for (int i = 0; i < 2; i++) Assert.Null(player.Save());
        File.WriteAllText(Directory.GetFiles(Path.Combine(run.Facts.SavedFolder, "accounts"), "*.json")[0], """{"Id":7,"Key":""");
        Assert.Equal(("secret", "Lily"), (Assert.Single(SavedAccount.All).Key, SavedAccount.All[0].Record!.Name));
    }

    /// <summary>Somebody who has once played as another user, such as root, can go on as a new player.</summary>
    [Fact]
    public void AFolderThatMayNotBeReadHasNoAccounts()
    {
        if (OperatingSystem.IsWindows()) return;
        StaticState.Reset();
        using Headless run = Headless.Start();
        string folder = Path.Combine(run.Facts.SavedFolder, "accounts");
        Assert.Null(SavedAccount.From("""{"Id":7,"Key":"secret","Record":{"Name":"Lily"}}""")!.Save());
        UnixFileMode mode = File.GetUnixFileMode(folder);
        File.SetUnixFileMode(folder, UnixFileMode.None);
        try { Assert.Equal(Environment.IsPrivilegedProcess ? 1 : 0, SavedAccount.All.Count); }
        finally { File.SetUnixFileMode(folder, mode); }
    }

    static async Task<(long Id, string Token, StreamReader Lease)> Open(int port, SavedAccount window)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, $"http://127.0.0.1:{port}/account") { Content = new StringContent(window.ToText()) };
        // A window closes the lease at once, without waiting for the rest.
        var client = new HttpClient(new SocketsHttpHandler { ResponseDrainTimeout = TimeSpan.Zero });
        HttpResponseMessage answer = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, TestContext.Current.CancellationToken);
        var lease = new StreamReader(await answer.EnsureSuccessStatusCode().Content.ReadAsStreamAsync());
        string[] words = (await lease.ReadLineAsync())!.Split(' ');
        return (long.Parse(words[0]), words[1], lease);
    }

    /// <summary>If each window got a new account, windows that are opened and closed would fill the servers with unused accounts.</summary>
    [Fact]
    public async Task AnAccountWhosePlayerHasNoNameIsGivenAgain()
    {
        int port = FreePort.Find();
        using var gateway = new LocalGateway(port, 0, []);
        var (first, _, lease) = await Open(port, new SavedAccount());
        lease.Dispose();
        Assert.True(SpinWait.SpinUntil(() => gateway.Windows == 0, 30_000));
        Assert.Equal(first, (await Open(port, new SavedAccount())).Id);
    }

    /// <summary>Otherwise a window that is opened again at once would take its player for signed in, and ask for the name of a new one.</summary>
    [Fact]
    public async Task APlayerWhoseWindowHasJustClosedIsFree()
    {
        int port = FreePort.Find();
        using var gateway = new LocalGateway(port, 0, []);
        (await Open(port, new SavedAccount())).Lease.Dispose();
        Assert.Equal("", await new HttpClient().GetStringAsync($"http://127.0.0.1:{port}/taken", TestContext.Current.CancellationToken));
    }

    /// <summary>The process of the servers has no terminal in which a player could read its warnings.</summary>
    [Fact]
    public async Task WindowsReceiveTheWarningsOfTheServers()
    {
        int port = FreePort.Find();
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
        // The client sends all pages of the match's journal at once, and then closes the connection.
        string[] frames = [.. Enumerable.Range(1, 40).Select(static frame => $"frame {frame}\n")];
        LockStepCrashReport.LogsReportTask(new Queue<string>(frames), frames.Length, 1, 20, 77, notice);
        string records = Path.Combine(folder, "Records");
        Assert.True(SpinWait.SpinUntil(() =>
        {
            server.Update(0.01);
            return Directory.Exists(records) && Directory.GetFiles(records).Length > 0;
        }, 30_000));
        Assert.EndsWith(string.Concat(frames), File.ReadAllText(Assert.Single(Directory.GetFiles(records, $"77_{AssetsMgtConst.BuildNum}_Log_*Ada_5_*.dump"))));
    }

    /// <summary>After a change of the tables, such as a new map, the next window needs servers that have read them anew.</summary>
    [Fact]
    public async Task ServersWithoutAWindowEndWhenTheTablesHaveChanged()
    {
        TableContent.Current = new TableContent(folder);
        using var servers = new LocalServers(FreePort.Find(), folder);
        Directory.CreateDirectory(Path.Combine(folder, "tables"));
        await File.WriteAllTextAsync(Path.Combine(folder, "tables", "Map.csv"), "", TestContext.Current.CancellationToken);
        await Task.Run(servers.Run, TestContext.Current.CancellationToken).WaitAsync(TimeSpan.FromSeconds(5), TestContext.Current.CancellationToken);
    }

    /// <summary>If the servers ended with the terminal of one window, Ctrl+C there would end the matches of all windows.</summary>
    [Fact]
    public void ServersOutliveTheTerminalOfAWindow()
    {
        using Process servers = ChildProcess.Start(WaitForTheEnd);
        servers.StandardOutput.ReadLine();
        // SIGINT, SIGHUP, SIGQUIT and SIGTSTP by number: in Turkish "kill" does not know the names.
        foreach (string signal in new[] { "-2", "-1", "-3", "-20" }) Process.Start("kill", [signal, $"{servers.Id}"]).WaitForExit();
        servers.StandardInput.Close();
        Assert.Equal("end", servers.StandardOutput.ReadToEnd());
    }

    static string WaitForTheEnd()
    {
        ServerProcess.IgnoreTerminal();
        Console.WriteLine("ready");
        Console.In.ReadToEnd();
        return "end";
    }
}
