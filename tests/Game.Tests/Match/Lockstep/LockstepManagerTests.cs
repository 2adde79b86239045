using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.Framework;
using Engine.Basics;
using Engine.Scenes;
using Engine.Sounds;
using Xunit;

namespace Game.Tests;

public sealed class LockstepManagerTests
{
    [Fact]
    public void AViewerCatchesUpNineFramesAtATimeAndSeesThemFaster()
    {
        using var match = new DrivenMatch();
        for (int i = 0; i < 21; i++) match.Server.Tick();
        match.Watch(DrivenMatch.Announcement());
        var steps = new List<(int Ticks, float Speed)>();
        for (int i = 0; i < 4; i++)
        {
            match.Run.Frames();
            steps.Add((match.Engine.Ticks, Clock.Scale));
        }
        Assert.Equal([(0, 1), (9, 9), (18, 9), (20, 1)], steps);
    }

    [Fact]
    public void TheTimeLeftOfABuffIsShownAnewAfterCatchingUp()
    {
        const int Sticky = 19003, Seconds = 50;
        using var match = new DrivenMatch();
        for (int i = 0; i < 21; i++) match.Server.Tick();
        match.Watch(DrivenMatch.Announcement());
        match.Run.Frames();
        Character hero = match.Engine.GetBegin(CharacterType.Player)!;
        match.Engine.BuffMgr.AddBuff(hero, hero, Sticky, VFixedPoint.Create(Seconds), 0, true);
        var ends = new List<float>();
        BattleEvents.MainPlayerBuffHUD.Register(buff => ends.Add((match.Engine.Dt * match.Engine.Ticks).ToFloat + buff.TimeLeft));
        match.Run.Frames();
        Assert.Equal(Seconds, Assert.Single(ends), 0.1f);
    }

    [Fact]
    public void APlayerWhoLeavesWhileCatchingUpSeesAndHearsTheResultAtNormalSpeed()
    {
        using var match = new DrivenMatch();
        for (int i = 0; i < 21; i++) match.Server.Tick();
        match.Watch(DrivenMatch.Announcement());
        new SceneObject("Music").Add<MusicManager>().DisableVoice();
        match.Run.Frames(2);
        match.Run.Expect("There is no scene Intro");
        Assert.Equal(9, Clock.Scale);
        MessageManager.ExecuteMessage(MessageLocal.RequestExitBattle);
        match.Run.Frames();
        Assert.Equal((1, 1), (Clock.Scale, SoundPlayer.Bus("vca:/BGM")!.Volume));
    }

    [Fact]
    public void AFrameThatWaitsAloneRunsInTwoHalves()
    {
        using var match = new DrivenMatch();
        match.Watch(DrivenMatch.Announcement());
        match.Run.Frames(2);
        match.Server.Tick();
        match.Run.Frames();
        Assert.Equal((0, 1), (match.Engine.Ticks, match.Manager.UpdateCount));
        match.Run.Frames();
        Assert.Equal((1, 0), (match.Engine.Ticks, match.Manager.UpdateCount));
    }

    [Fact]
    public void AMatchOnAServerKeepsAnEvenPaceBehindItsNewestFrame()
    {
        using var match = new DrivenMatch();
        match.Announce(DrivenMatch.Announcement());
        match.Play(30);
        Assert.InRange(match.Server.CurrentFrame - match.Engine.Ticks, 0, 2);

        match.Server.IsAlive = false;
        match.Play(40);
        match.Server.IsAlive = true;
        for (int i = 0; i < 200; i++)
        {
            match.Play(1);
            Assert.InRange(match.Manager.UpdateCount, 0, System.Math.Max(2, LockstepManager.RemainFrameNum / 4));
        }
        Assert.InRange(match.Server.CurrentFrame - match.Engine.Ticks, 0, 2);
    }

    /// <summary>The line about a kill stands for all countdowns. While the client enters, the match runs far ahead of the game time.</summary>
    [Fact]
    public void CountdownsAreRightAfterEnteringARunningMatchAndAfterABrokenLine()
    {
        using var match = new DrivenMatch();
        const int Missed = 600, Broken = 150;
        for (int i = 0; i < Missed; i++) match.Server.Tick();
        match.Announce(DrivenMatch.Announcement());
        UICharDieItem line = NewLine(), later = null!;
        for (int i = 0; i < 100 && match.Engine.Ticks < Missed - 10; i++) match.Run.Frames();
        Assert.Equal(100 - Missed * 0.066f, line.ExistTime, 3f);

        match.Server.IsAlive = false;
        match.Play(Broken);
        int begun = match.Engine.Ticks + 15;
        match.Engine.Timer.SetTimer(VFixedPoint.One, () => later = NewLine());
        match.Server.IsAlive = true;
        match.Play(Broken);
        Assert.InRange(match.Server.CurrentFrame - match.Engine.Ticks, 0, 10);
        Assert.Equal(100 - (Missed + 2 * Broken) * 0.066f, line.ExistTime, 4f);
        Assert.Equal(100 - (match.Engine.Ticks - begun) * 0.066f, later.ExistTime, 3f);

        // After the match, lines about kills still disappear.
        match.Manager.EndBattleLogic();
        float left = later.ExistTime;
        match.Run.Frames(10, 0.1f);
        Assert.Equal(left - 1, later.ExistTime, 0.2f);

        static UICharDieItem NewLine()
        {
            UICharDieItem line = new SceneObject("Line").Add<UICharDieItem>();
            line.ExistTime = 100;
            return line;
        }
    }

    [Fact]
    public void TroubleOnTheLineNeverChangesTheMatch()
    {
        List<int> calm = Keys(static _ => { });
        var chance = new System.Random(3);
        List<int> troubled = Keys(match =>
        {
            match.Server.Trouble = body => chance.Next(3) switch { 0 => [], 1 => [body, body], _ => [body] };
            if (match.Server.CurrentFrame == 60) match.Server.IsAlive = false;
            if (match.Server.CurrentFrame == 160) match.Server.IsAlive = true;
        });
        Assert.True(troubled.Count > 250);
        Assert.Equal(calm.Take(troubled.Count), troubled);

        static List<int> Keys(System.Action<DrivenMatch> trouble)
        {
            using var match = new DrivenMatch();
            match.Run.Expect("recv unknown rep_enter_battle_frames");
            match.Announce(DrivenMatch.Announcement());
            for (int i = 0; i < 300; i++)
            {
                trouble(match);
                match.Play(1);
            }
            return match.Keys;
        }
    }

    [Fact]
    public void TheMatchEndsWithItsSceneAndLeavesNothingBehind()
    {
        using var match = new DrivenMatch();
        SettlementSystem result = SettlementSystem.Instance;
        (result.BattleIOFocusPlayerRank, result.Renege) = (1, true); // The match before has left these values.
        match.Announce(DrivenMatch.Announcement(debug: true));
        match.Play(5);
        Assert.Equal((0, false), (result.BattleIOFocusPlayerRank, result.Renege));
        MessageManager.ExecuteMessage(MessageLocal.RequestExitBattle);
        Assert.Equal(BattleEngine.EState.End, match.Engine.State);
        Assert.True(match.Manager.IsForceEnd);
        Assert.Null(Lockstep.Instance.Server);
        match.Play(10);
        Assert.Null(MapDataPresentation.Instance.RootItem.Live());

        match.Scene.DestroyNow();
        Assert.Null(LockstepManager.Instance);
        Assert.Null(BattleEngine.Current);
        MessageManager.ExecuteMessage(MessageLocal.RequestExitBattle);
        match.Play(2);
    }

    /// <summary>The scene of the previous match ends while the next match is being loaded.</summary>
    [Fact]
    public void TheNextMatchKeepsItsFrames()
    {
        using var match = new DrivenMatch();
        match.Announce(DrivenMatch.Announcement());
        match.Play(5);
        MessageManager.ExecuteMessage(MessageLocal.RequestExitBattle);
        Lockstep.Instance.LoadBattle(PlayableSetup.Of(), true, false);
        LockstepServer next = Lockstep.Instance.Server!;
        match.Scene.DestroyNow();
        Assert.Same(next, Lockstep.Instance.Server);
        Assert.True(next.IsAlive);
    }
}
