using System;
using System.Linq;
using DravGame;
using DravGame.Framework;
using DravNet;
using Engine.Scenes;
using Game.Tests.Net;
using Xunit;
using static DravGame.BattleFirstTeach;

namespace Game.Tests;

/// <summary>Differences in the first matches of a new player.</summary>
public sealed class BeginnerTests
{
    [Fact]
    public void TheServerChoosesTheOpponentsAndTheFirstStepsAreShown()
    {
        const string Guide = "Root-UI/Canvas-Teach/";
        using var arena = new PlayedArena();
        DrivenMatch.SignIn();
        var robots = new[] { (Hero: 5, Count: 2), (Hero: 7, Count: 1) }.Select(static robot =>
            new pb_character_robot { character_id = robot.Hero, count = robot.Count });
        var match = new stand_alone_toc { map_id = 9 };
        match.robots.AddRange(robots);
        BeginAnew();
        // The second match must find nothing left of the first, which the player left at once.
        BeginAnew();
        PlayerInfo[] players = arena.Engine.Info.PlayerList!;
        Assert.Equal([(1, 1), (5, 2), (5, 3), (7, 4)], players.Select(static player => (player.CharacterID, player.Camp)));
        Assert.Equal(4, players.Select(static player => player.PlayerName).Distinct().Count());

        // The joysticks are locked at first, and no opponent comes while the player learns to walk.
        arena.Run.Frames(150, 1 / 30f);
        Assert.False(IsSomebodyThere());
        arena.Pull(PlayedArena.Move, 0, 60);
        Until(() => IsShown("Fire") && !IsShown("Move"));
        arena.Run.Release();
        Assert.False(IsSomebodyThere());
        arena.Run.Frames(16 * 30, 1 / 30f);
        Until(IsSomebodyThere);
        arena.Pull(PlayedArena.Weapon, 60, 0);
        Until(() => World.Find(Guide + "Fire") is null);

        void BeginAnew()
        {
            arena.Engine.Exit(true);
            DravUIManager.Instance.SwitchToIntroScene();
            Until(static () => GameStateRoot.Instance.CurrentState == GameStateRoot.LobbyState);
            Assert.Null(GameProcessManager.Instance.GetProcess<ProcessCreateBeginnerLevel>());
            ProcessCreateBeginnerLevel.Play(match);
            Until(() => IsShown("Move"));
        }

        bool IsSomebodyThere() => Enumerable.Range(1, 3).Any(player => arena.Engine.GetPlayerCharacter(player)!.MoveComp.IsWalking);
        static bool IsShown(string part) => World.Find(Guide + part) is { ActiveInScene: true };

        void Until(Func<bool> holds)
        {
            for (int i = 0; i < 300 && !holds(); i++) arena.Run.Frames(1, 1 / 30f);
            Assert.True(holds());
        }
    }

    [Fact]
    public void AHintIsShownAFewTimesAndTheServerCounts()
    {
        using var match = new DrivenMatch();
        TableDeathTeachTriggerTeachScriptable.Use(new TableDeathTeachTriggerTeach { ID = 15, TimesPerBattle = 2, TotalTimes = 3 },
            new TableDeathTeachTriggerTeach { ID = 17, TimesPerBattle = 2, TotalTimes = 3 },
            new TableDeathTeachTriggerTeach { ID = 18, TimesPerBattle = 1, TotalTimes = 3 });
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        match.Announce(DrivenMatch.Announcement());
        match.Play(5);
        int shown = 0;
        BattleEvents.ShowBattleTips.Register((_, _, _) => shown++);
        var known = new get_newplayer_guild_list_toc();
        known.newplayer_guild_list.Add(new pb_attr { key = 17, value = 2 });
        MessageManager.ExecuteMessage(MessageLocal.GetBattleGuildList, known);
        BattleEngine engine = BattleEngine.Current!;
        engine.Info.Type = LevelType.Watching;
        Assert.Equal((0, 0), Tell(FirstTeachType.IO_EatExp));
        engine.Info.Type = LevelType.Normal;
        // The fallen can follow a team-mate.
        engine.MyPlayerIndex++;
        Assert.Equal((0, 0), Tell(FirstTeachType.IO_EatExp));
        engine.MyPlayerIndex--;
        Assert.Equal((2, 1), Tell(FirstTeachType.IO_EatExp));
        Assert.Equal((1, 1), Tell(FirstTeachType.IO_KillOtherPlayer));
        // The client of a player who comes back runs the match again from its start.
        Lockstep.Instance.CreateServer(LevelType.Normal);
        Assert.Equal((0, 0), Tell(FirstTeachType.IO_Killed));
        Lockstep.Instance.CreateServer(LevelType.Teaching);
        Assert.Equal((0, 0), Tell(FirstTeachType.IO_Killed));

        (int Shown, int Reported) Tell(FirstTeachType type)
        {
            (shown, int before) = (0, server.Asked.Count);
            for (int i = 0; i < 3; i++) BattleEvents.FirstTeachTips.Trigger(type, 441);
            return (shown, server.Asked.Skip(before).Count(static wish => wish.Code == OpCode.REQ_ADD_NEWPLAYER_GUILD_TYPE_COUNT_TOS));
        }
    }
}
