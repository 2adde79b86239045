using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Threading;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Basics;
using Engine.Input;
using Game.Tests.Content;
using Xunit;
using static Game.Tests.Net.ServedClient;

namespace Game.Tests.Net;

/// <summary>
/// Two clients in processes of their own sign in, become friends, form a team, choose heroes and play a short match to its end, as players in
/// two windows do. One of them is killed, and finds its way back into the match. All their time runs faster, by the same factor.
/// </summary>
public sealed class TwoClientsTests : IDisposable
{
    const int KilledAt = 60, MostSeconds = 400;
    const string Friends = Panels + "FriendPanel/Canvas/Panel/";

    /// <summary>Buttons that lead through the panels between a match and its result.</summary>
    static readonly string[] keys = [Panels + "FinishRewardPanel/Canvas/Center/Button_OK", Panels + "ShowMVPPanel/Canvas/Main"];

    readonly string folder = FolderOf(players: 2);

    public void Dispose()
    {
        StaticState.Reset();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void TwoClientsHaveTheSameMatchInEveryFrame()
    {
        TableContent.Current = new TableContent(ContentFolder.Path);
        int port = FreePort.Find();
        var faults = new List<string>();
        Log.Written += Note;
        using (var servers = new LocalServers(port, folder))
        {
            (servers.Matches.Patience, servers.Matches.VerifyInterval, servers.Matches.ShortestMatch) = (double.MaxValue, 1, MatchSeconds / 2);
            RelayedBattle? battle = null;
            string[] ends = Serve(servers, port, folder, PlayMatch, 2, () =>
            {
                if (servers.Matches.Matches is not [var match, ..]) return battle is null;
                if (match.Players == 2) servers.Matches.Patience = 0;
                battle = match.Battle ?? battle;
                // Until the match begins, the servers' time runs at normal speed, so that the clients are not too slow for it.
                return battle is null;
            });
            Assert.Equal(ends[0], ends[1]);
            Assert.Null(battle!.FrameOutOfStep);
            // The killed client reports no verify keys for the frames that it has missed.
            Assert.InRange(battle.VerifiedFrames, MatchSeconds * 15 / 2, int.MaxValue);
        }
        Log.Written -= Note;
        Assert.Empty(faults);
        // Newly started servers still have all data.
        using var again = new LocalServers(port, folder);
        Assert.Equal(["1 friend, 1 match"], Serve(again, port, folder, LookBack, 1, static () => true));

        void Note(string text, string stack, LogKind kind) => faults.Add(text);
    }

    /// <summary>Returns the last frame of the match and its verify key.</summary>
    static string PlayMatch()
    {
        if (PlayUntilKilled(isNew: true) is { } end) return end;
        StaticState.Reset();
        // Stands for the time in which a killed program starts again, which is even longer.
        Thread.Sleep(500);
        return PlayUntilKilled(isNew: false)!;
    }

    static string LookBack()
    {
        using var client = new ServedClient();
        client.Press(Entrance);
        client.Until(static () => FriendModule.Instance.FriendsInfos.Count > 0);
        return $"{FriendModule.Instance.FriendsInfos.Count} friend, {client.CountMatches()} match";
    }

    /// <summary>Plays the match, and returns its last frame and verify key; null when the client was killed.</summary>
    static string? PlayUntilKilled(bool isNew)
    {
        using var client = new ServedClient();
        client.Press(Entrance);
        if (isNew)
        {
            client.Until(Home + "Modes/Play");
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
                MovementOper = new MovementOper
                { MoveDir = match.Ticks % 50 < 40 ? VInt3.forward : VInt3.right, InputType = (int)InputType.Drag, IsValidDrag = true },
            });
            return match.State == BattleEngine.EState.End || isKilled && match.Ticks > KilledAt;
        });
        if (isKilled) return null;
        string end = $"{match.Ticks} {match.GetVerifyKey()}";
        foreach (string key in keys) client.Press(key);
        client.Until(Panels + "FinishPanel/Canvas/Keys/");
        client.Run.Frames(40, 1 / 30f);
        client.Run.Hit(Key.Back);
        Assert.Equal(1, client.CountMatches());
        Assert.DoesNotContain(client.Run.Log, static line => line.Contains("No reply from the server"));
        return end;
    }

    /// <summary>The first player sends the friend request, invites the other one and leads the team.</summary>
    static void FindEachOther(ServedClient client)
    {
        FriendModule friends = FriendModule.Instance;
        long me = DravNetworkManager.Instance.MainSocketPlayer!.playerID, other = 3 - me;
        client.Press(Home + "Friends/All");
        if (me == 1)
        {
            client.Until(Friends + "Field");
            client.Run.Tap(Friends + "Field");
            client.Run.Type(other.ToString());
            // The friend request is repeated until the other player has signed in.
            for (var clock = Stopwatch.StartNew(); !friends.IsRequestedPlayerID(other)
                && !friends.IsMyFriend(other) && clock.Elapsed.TotalSeconds < MostSeconds;)
            {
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
        string key = me == 1 ? Home + "Friends/Rows/FriendCard/Invite" : Panels + "FriendInvitePanel/Canvas/Invite/Join";
        int steps = 0;
        client.Until(() =>
        {
            // Changes of a friend may replace the card while it is pressed.
            if (steps++ % 60 == 0 && client.Run.Picture.ToText().Contains(key + "/")) client.Run.Tap(key);
            return DravNetworkManager.Instance.TeamInfomation is { TeamMemInfoList.Count: 2 };
        });
        const string isReady = Panels + "MatchConfirmPanel/Canvas/Question/Panel/Main", refusal = Panels + "PopupPanel/Canvas/Button_OK";
        steps = 1;
        client.Until(() =>
        {
            string picture = client.Run.Picture.ToText();
            if (picture.Contains(isReady + "/")) return true;
            // An invitation is refused if it is sent before the answer to the previous one has arrived.
            if (me == 1 && steps++ % 60 == 0) client.Run.Tap(picture.Contains(refusal + "/") ? refusal : Home + "Modes/Play");
            return false;
        });
        client.Press(isReady);
        client.Press(Choice + "Ready");
    }
}
