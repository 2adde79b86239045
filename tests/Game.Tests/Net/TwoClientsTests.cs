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
using Engine.Input;
using Engine.Running;
using Game.Tests.Content;
using Kessbar;
using Xunit;
using Task = System.Threading.Tasks.Task;

namespace Game.Tests.Net;

/// <summary>
/// Two clients in processes of their own sign in, become friends, form a team, choose heroes and play a short match to its end, as players in
/// two windows do. One of them is killed, and finds its way back into the match. All their time runs faster, by the same factor.
/// </summary>
public sealed class TwoClientsTests : IDisposable
{
    const int Speed = 8, MatchSeconds = 25, KilledAt = 60, Overtime = 120, Map = 1, MostSeconds = 100;
    const string PortSetting = "TEST_GATEWAY";
    const string Panels = "GuiCamera/", Entrance = Panels + "Entrance/Entrance_Canvas/Enter", Home = Panels + "IntroUIPanel/Canvas/",
        Friends = Panels + "FriendPanel/Canvas/Panel/", Choice = Panels + "SelectHeroPanel/Canvas/Strip/";

    /// <summary>Of the panels after a match.</summary>
    static readonly string[] keys = [Panels + "FinishRewardPanel/Canvas/Panel/Main", Panels + "ShowMVPPanel/Canvas/Main", Panels + "FinishPanel/Canvas/Leave"];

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
        using (var servers = new LocalServers(port, folder))
        {
            (servers.Matches.Patience, servers.Matches.VerifyInterval) = (double.MaxValue, 1);
            RelayedBattle? battle = null;
            string[] ends = Serve(servers, port, PlayMatch, 2, () =>
            {
                if (servers.Matches.Matches is not [var match, ..]) return battle is null;
                if (match.Players == 2) servers.Matches.Patience = 0;
                battle = match.Battle ?? battle;
                // Until they play, nobody is hurried.
                return battle is null;
            });
            Assert.Equal(ends[0], ends[1]);
            Assert.Null(battle!.FrameOutOfStep);
            Assert.InRange(battle.VerifiedFrames, MatchSeconds * 15 - 30, int.MaxValue);
        }
        // The next day everything is still there.
        using var again = new LocalServers(port, folder);
        Assert.Equal(["1 friend, 1 match"], Serve(again, port, LookBack, 1, static () => true));
    }

    /// <param name="isSlow">Asked in each pass.</param>
    static string[] Serve(LocalServers servers, int port, Func<string> client, int count, Func<bool> isSlow)
    {
        Task<string>[] clients = [.. Enumerable.Range(0, count).Select(_ => Task.Run(() => ChildProcess.Run(client, $"{PortSetting}={port}")))];
        var clock = Stopwatch.StartNew();
        for (double last = 0, now; !Array.TrueForAll(clients, static client => client.IsCompleted); Thread.Sleep(1))
        {
            now = clock.Elapsed.TotalSeconds;
            servers.Update((now - last) * (isSlow() ? 1 : Speed));
            last = now;
        }
        return [.. clients.Select(static client => client.Result)];
    }

    /// <summary>Tells at which frame the match ended, and how it stood.</summary>
    static string PlayMatch()
    {
        if (PlayUntilKilled(isNew: true) is { } end) return end;
        StaticState.Reset();
        // Starting the program takes longer.
        Thread.Sleep(500);
        return PlayUntilKilled(isNew: false)!;
    }

    static string LookBack()
    {
        using var client = new Client();
        client.Press(Entrance);
        client.Until(static () => FriendModule.Instance.FriendsInfos.Count > 0);
        return $"{FriendModule.Instance.FriendsInfos.Count} friend, {client.CountMatches()} match";
    }

    /// <summary>Nothing when the client was killed.</summary>
    static string? PlayUntilKilled(bool isNew)
    {
        using var client = new Client();
        client.Press(Entrance);
        if (isNew)
        {
            client.Until(Home + "Modes/Others");
            FindEachOther(client);
        }
        client.Until(() => BattleEngine.Current is { State: BattleEngine.EState.Running });
        BattleEngine match = BattleEngine.Current!;
        int me = match.Info.MyPlayerIndex;
        bool isKilled = isNew && me == 0;
        client.Until(() =>
        {
            if (match.Ticks % 10 == me) DravNetworkManager.SendPlayerOpersPbFromLocal(new PlayerOper
            {
                MovementOper = new MovementOper { MoveDir = match.Ticks % 50 < 40 ? VInt3.forward : VInt3.right, InputType = (int)InputType.Drag, IsValidDrag = true },
            });
            return match.State == BattleEngine.EState.End || isKilled && match.Ticks > KilledAt;
        });
        if (isKilled) return null;
        string end = $"{match.Ticks} {match.GetVerifyKey()}";
        foreach (string key in keys) client.Press(key);
        Assert.Equal(1, client.CountMatches());
        Assert.DoesNotContain(client.Run.Log, static line => line.Contains("does not answer"));
        return end;
    }

    /// <summary>The first one asks the other to be friends, invites them and leads.</summary>
    static void FindEachOther(Client client)
    {
        FriendModule friends = FriendModule.Instance;
        long me = DravNetworkManager.Instance.MainSocketPlayer!.playerID, other = 3 - me;
        client.Press(Home + "Friends/All");
        if (me == 1)
        {
            client.Until(Friends + "Field");
            for (var clock = Stopwatch.StartNew(); !friends.IsRequestedPlayerID(other) && clock.Elapsed.TotalSeconds < MostSeconds;)
            {
                client.Run.Tap(Friends + "Field");
                client.Run.Type(other.ToString());
                client.Press(Friends + "Ask");
                for (int i = 0; i < 50; i++) client.Step();
            }
        }
        else
        {
            client.Press(Friends + "Tabs/Requests");
            client.Press(Friends + "List/View/Rows/FriendRow/Keys/Main");
        }
        client.Until(() => friends.IsMyFriend(other));
        client.Run.Hit(Key.Back);
        client.Press(me == 1 ? Home + "Friends/Rows/FriendCard/Invite" : Panels + "FriendInvitePanel/Canvas/Invite/Join");
        client.Until(static () => DravNetworkManager.Instance.TeamInfomation is { TeamMemInfoList.Count: 2 });
        if (me == 1) client.Press(Home + "Modes/Play");
        client.Press(Panels + "MatchConfirmPanel/Canvas/Question/Panel/Main");
        client.Press(Choice + "Ready");
    }

    /// <summary>Its time runs faster.</summary>
    sealed class Client : IDisposable
    {
        /// <summary>Of the process: whoever waits for one that failed fails soon, too.</summary>
        static readonly Stopwatch life = Stopwatch.StartNew();

        public readonly Headless Run = Headless.Start(ContentFolder.Path);

        public Client()
        {
            LocalWindow.Port = int.Parse(Environment.GetEnvironmentVariable(PortSetting)!);
            Run.Expect("");
            TableContent.Current = new TableContent(ContentFolder.Path);
            AppConst.SocketIP = $"127.0.0.1:{LocalWindow.Port}";
            SceneChange.Request("Update");
            Until(Entrance);
            TableMapScriptable.Get()!.GetData(Map)!.EndTime = MatchSeconds - Overtime;
        }

        public void Dispose() => Run.Dispose();

        public void Until(string path) => Until(() => Run.Picture.ToText().Contains(path));

        public void Until(Func<bool> holds)
        {
            for (; !holds(); Step())
                if (life.Elapsed.TotalSeconds > MostSeconds) throw new TimeoutException(string.Join('\n', Run.Log.TakeLast(30)) + Run.Picture.ToText());
        }

        /// <summary>As soon as it is there.</summary>
        public void Press(string path)
        {
            Until(path + "/");
            Step();
            Run.Tap(path);
        }

        /// <summary>In the history.</summary>
        public int CountMatches()
        {
            Press(Home + "Keys/Matches");
            Until(static () => HistoryBattleLogModule.Instance.HistoryLogList.Count > 0 && HistoryBattleLogModule.Instance.GetBattleLogByMode(0) is not null);
            return HistoryBattleLogModule.Instance.GetBattleLogByMode(0)!.totalCount;
        }

        public void Step()
        {
            long before = Stopwatch.GetTimestamp();
            Thread.Sleep(2);
            Run.Frames(1, (float)Math.Min(Stopwatch.GetElapsedTime(before).TotalSeconds * Speed, 0.1));
        }
    }

    internal static int FreePort()
    {
        using var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        return ((IPEndPoint)free.LocalEndpoint).Port;
    }
}
