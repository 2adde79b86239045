using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Content;
using Engine.Running;
using Game.Tests.Content;
using Kessbar;
using Xunit;
using Task = System.Threading.Tasks.Task;

namespace Game.Tests.Net;

/// <summary>
/// Two clients in processes of their own sign in, find each other and play a short match to its end, as players in two windows
/// do. One of them is killed, and finds its way back into the match. All their time runs faster, by the same factor.
/// </summary>
public sealed class TwoClientsTests : IDisposable
{
    const int Speed = 8, MatchSeconds = 25, KilledAt = 60, Overtime = 120, Map = 1, MostSeconds = 100;
    const string PortSetting = "TEST_GATEWAY";
    const string Entrance = "GuiCamera/Entrance/Entrance_Canvas/Enter", Others = "GuiCamera/IntroUIPanel/Canvas/Modes/Others";

    /// <summary>Of the panels after a match.</summary>
    static readonly string[] keys = ["GuiCamera/FinishRewardPanel/Canvas/Panel/Main", "GuiCamera/ShowMVPPanel/Canvas/Main", "GuiCamera/FinishPanel/Canvas/Leave"];

    readonly string folder = Directory.CreateTempSubdirectory("servers").FullName;

    public void Dispose()
    {
        StaticState.Reset();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void TheyHaveTheSameMatchInEveryFrame()
    {
        TableContent.Current = new TableContent(ContentFolder.Path);
        int port = FreePort();
        using var servers = new LocalServers(port, folder);
        (servers.Matches.Patience, servers.Matches.VerifyInterval) = (double.MaxValue, 1);
        Task<string>[] clients = [.. Enumerable.Range(0, 2).Select(_ => Task.Run(() => ChildProcess.Run(PlayMatch, $"{PortSetting}={port}")))];

        RelayedBattle? battle = null;
        var clock = Stopwatch.StartNew();
        for (double last = 0, now; !Array.TrueForAll(clients, static client => client.IsCompleted); Thread.Sleep(1))
        {
            // Until they play, nobody is hurried.
            now = clock.Elapsed.TotalSeconds;
            servers.Update((now - last) * (battle is null ? 1 : Speed));
            last = now;
            if (servers.Matches.Matches is not [var match, ..]) continue;
            if (match.Players == clients.Length) servers.Matches.Patience = 0;
            battle = match.Battle ?? battle;
        }

        string[] ends = [.. clients.Select(client => client.Result)];
        Assert.Equal(ends[0], ends[1]);
        Assert.Null(battle!.FrameOutOfStep);
        Assert.InRange(battle.VerifiedFrames, MatchSeconds * 15 - 5, int.MaxValue);
    }

    /// <summary>Tells at which frame the match ended, and how it stood.</summary>
    static string PlayMatch()
    {
        LocalWindow.Port = int.Parse(Environment.GetEnvironmentVariable(PortSetting)!);
        if (PlayUntilKilled(isNew: true) is { } end) return end;
        StaticState.Reset();
        // Starting the program takes longer.
        Thread.Sleep(500);
        return PlayUntilKilled(isNew: false)!;
    }

    /// <summary>Nothing when the client was killed.</summary>
    static string? PlayUntilKilled(bool isNew)
    {
        using var run = Headless.Start(ContentFolder.Path);
        run.Expect("");
        TableContent.Current = new TableContent(ContentFolder.Path);
        AppConst.SocketIP = $"127.0.0.1:{LocalWindow.Port}";
        SceneChange.Request("Update");

        Until(() => run.Picture.ToText().Contains(Entrance + "/Text"));
        TableMapScriptable.Get()!.GetData(Map)!.EndTime = MatchSeconds - Overtime;
        run.Tap(Entrance);
        if (isNew)
        {
            Until(() => run.Picture.ToText().Contains(Others));
            run.Tap(Others);
        }
        Until(() => BattleEngine.Current is { State: BattleEngine.EState.Running });
        BattleEngine match = BattleEngine.Current!;
        int me = match.Info.MyPlayerIndex;
        bool isKilled = isNew && me == 0;
        Until(() =>
        {
            if (match.Ticks % 10 == me) DravNetworkManager.SendPlayerOpersPbFromLocal(new PlayerOper
            {
                MovementOper = new MovementOper { MoveDir = match.Ticks % 50 < 40 ? VInt3.forward : VInt3.right, InputType = (int)InputType.Drag, IsValidDrag = true },
            });
            return match.State == BattleEngine.EState.End || isKilled && match.Ticks > KilledAt;
        });
        if (isKilled) return null;
        string end = $"{match.Ticks} {match.GetVerifyKey()}";
        foreach (string key in keys)
        {
            Until(() => run.Picture.ToText().Contains(key + "/Text"));
            run.Tap(key);
        }
        Until(() => run.Picture.ToText().Contains(Others));
        Assert.DoesNotContain(run.Log, static line => line.Contains("does not answer"));
        return end;

        void Until(Func<bool> holds)
        {
            for (var clock = Stopwatch.StartNew(); !holds(); Step())
                if (clock.Elapsed.TotalSeconds > MostSeconds) throw new TimeoutException(string.Join('\n', run.Log.TakeLast(30)) + run.Picture.ToText());
        }

        void Step()
        {
            long before = Stopwatch.GetTimestamp();
            Thread.Sleep(2);
            run.Frames(1, (float)Math.Min(Stopwatch.GetElapsedTime(before).TotalSeconds * Speed, 0.1));
        }
    }

    internal static int FreePort()
    {
        using var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        return ((IPEndPoint)free.LocalEndpoint).Port;
    }
}
