using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Content;
using Xunit;
using static Game.Tests.Net.ServedClient;

namespace Game.Tests.Net;

/// <summary>One client plays against computer heroes, and another one watches.</summary>
public sealed class WatchTests : IDisposable
{
    readonly string folder = FolderOf(players: 2);

    /// <summary>File that the viewer's client creates when it shows the list of running matches.</summary>
    static string ViewerIsReady => Path.Combine(Path.GetDirectoryName(Saved)!, "viewer");

    public void Dispose()
    {
        StaticState.Reset();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void AViewerSeesTheSameMatchAndItsEnd()
    {
        TableContent.Current = new TableContent(ContentFolder.Path);
        int port = FreePort.Find();
        using var servers = new LocalServers(port, folder);
        (servers.Matches.Patience, servers.Matches.VerifyInterval) = (0, 1);
        RelayedBattle? battle = null;
        GameClient? line = null;
        string[] ends = Serve(servers, port, folder, PlayOrWatch, 2, () =>
        {
            if (servers.Matches.Matches is [var match, ..]) battle = match.Battle ?? battle;
            // Time runs at normal speed until the viewer has arrived, and has reconnected.
            if (servers.Matches.Matches is not [{ Viewers: > 0 }]) return true;
            GameClient? now = servers.Matches.Lobby.Find(2)!.Client;
            return now is null || now == (line ??= now);
        });
        var seen = Array.Find(ends, static end => end != "")!.Split(' ').Select(static frame => Array.ConvertAll(frame.Split(':'), int.Parse)).ToList();
        Assert.InRange(seen.Count, 10, int.MaxValue);
        Assert.All(seen, frame => Assert.Equal(battle!.KeyAfter(frame[0]) ?? frame[1], frame[1]));
        Assert.Contains(seen, frame => battle!.KeyAfter(frame[0]) is not null);
    }

    /// <summary>The first client plays. The second one watches, and returns the verify keys of the frames that it has seen.</summary>
    static string PlayOrWatch()
    {
        using var client = new ServedClient();
        // Frames are not spread over several updates: otherwise a key could be read in the middle of one.
        TableConstantScriptable.Get()!.GetData(45)!.Value = VFixedPoint.Zero;
        client.Press(Entrance);
        client.Until(Home + "Modes/Play");
        bool plays = DravGame.DravNetworkManager.Instance.MainSocketPlayer!.playerID == 1;
        if (plays)
        {
            // On a busy machine, the match could be over before the viewer has found it.
            client.Until(static () => File.Exists(ViewerIsReady));
            client.Press(Home + "Modes/Play");
            client.Press(Choice + "Ready");
        }
        else
        {
            client.Press(Home + "Keys/Matches");
            client.Press(Panels + "HistoryPanel/Canvas/Watch");
            client.Until(Panels + "WatchPanel/Canvas/");
            File.WriteAllText(ViewerIsReady, "");
            client.Press(Panels + "WatchPanel/Canvas/Panel/List/View/Rows/WatchRow/Watch");
        }
        var keys = new SortedDictionary<int, int>();
        client.Until(() => BattleEngine.Current is { State: BattleEngine.EState.Running });
        BattleEngine match = BattleEngine.Current!;
        // The connection to the game server is not the one to the match.
        DravNet.NetManager.TcpClose();
        client.Until(() =>
        {
            // The match of a viewer may be removed in the frame in which it ends.
            if (DravUIManager.Instance.IExistPanel("FinishPanel")) return true;
            if (match.Ticks > 0) keys[match.Ticks] = match.GetVerifyKey();
            return match.State == BattleEngine.EState.End;
        });
        // The client that plays reports the result, which the viewer then sees.
        client.Until(Panels + (plays ? "FinishRewardPanel/Canvas/" : "FinishPanel/Canvas/"));
        if (!plays)
        {
            client.Until(static () => World.Find(Panels + "FinishPanel/Canvas")!.Get<Canvas>()!.TakesHits);
            client.Press(Panels + "FinishPanel/Canvas/Keys/Leave");
            client.Until(Panels + "WatchPanel/Canvas/");
            Assert.Equal((GameStateRoot.LobbyState, null), (GameStateRoot.Instance.CurrentState, LiveModule.Instance.LivePlayer));
        }
        Assert.DoesNotContain(client.Run.Log, static line => line.StartsWith("Exception"));
        return plays ? "" : string.Join(' ', keys.Select(static frame => $"{frame.Key}:{frame.Value}"));
    }
}
