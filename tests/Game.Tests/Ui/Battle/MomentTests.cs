using System.Linq;
using DravGame;
using Engine.Motion;
using Engine.Scenes;
using Engine.Sounds;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Ui.Battle;

/// <summary>Checks the sounds and panels that announce the important moments of a match.</summary>
public class MomentTests
{
    [Fact]
    public void GreatMomentsAreHeardOnce()
    {
        using var arena = new PlayedArena(map: 1);
        Character enemy = arena.Engine.GetCharactersByCamp(2)![0];
        for (int i = 0; i < 3; i++) arena.Hero.TakeDamage(new Damage { Caster = enemy, Amount = VFixedPoint.One, SkillID = enemy.GetSkillBySlot(1)!.SkillID });
        arena.Hero.Info.Energy = VFixedPoint.Create(100);
        BattleEvents.EnterOverTime.Trigger();
        arena.Run.Frames(10);
        Assert.Equal([1, 1, 1, 1], Heard("Sounds/Hurt", "UI/UltimateReady", "UI/ExtraTime", "BGM/BGM_Countingdown"));
        int[] hurt = [.. arena.Run.Sounds.Where(static sound => sound.Path == "event:/Sounds/Hurt").Select(static sound => sound.Frame)];
        Assert.True(hurt[1] - hurt[0] > 1, "The sound of the first hit was cut off at once");

        // A match that is wound forward past its important moments plays none of their sounds. Loops are heard, unless they have ended meanwhile.
        Lockstep.Instance.CreateServer(LevelType.Watching);
        arena.Engine.TickLate();
        foreach (int energy in new[] { 0, 100 })
        {
            arena.Hero.Info.Energy = VFixedPoint.Create(energy);
            arena.Engine.Tick(new FrameOpers(), false, 1);
        }
        BattleEvents.EnterOverTime.Trigger();
        NoticeManager.Instance!.AddNotice(12, enemy.PlayerIndex, NoticeType.Common);
        SoundEmitter lever = new SceneObject("Lever") { Active = false }.Add<SoundEmitter>();
        (lever.Path, lever.PlaysOnStart, lever.Object.Active) = ("event:/Map/Lever", true, true);
        SoundInstance[] captures = [.. Enumerable.Range(0, 2).Select(static _ => SoundPlayer.Start("event:/UI/Zhandian_UI/UI_occupying"))];
        captures[0].Stop(fades: true);
        // If LockstepManager stayed enabled, it would see that there is nothing to catch up with, and the sounds would play.
        LockstepManager.Instance!.IsEnabled = false;
        arena.Run.Frames();
        Assert.Equal([1, 1, 0, 0], Heard("UI/UltimateReady", "UI/ExtraTime", "News/Feat", "Map/Lever"));
        Assert.Equal([false, true], captures.Select(static capture => capture.IsPlaying));
        arena.Engine.State = BattleEngine.EState.End;
        lever.Play();
        Assert.True(lever.IsPlaying);

        int[] Heard(params string[] moments) =>
            [.. moments.Select(path => arena.Run.Sounds.Count(sound => sound.Path == "event:/" + path && sound.Action == "start"))];
    }

    /// <summary>New players first see how to leave the hall, until they have left it.</summary>
    [Fact]
    public void NewPlayersLearnHowSurvivalIsPlayed()
    {
        using var arena = new PlayedArena(map: 7);
        arena.Run.Frames(100);
        Text wayOut = Assert.Single(arena.Hud!.Object.AllBelow<Text>(), static text => text.Object is { Name: "desc_1", ActiveInScene: true });
        Assert.Contains("lettered circle", wayOut.Content);
        BattleEvents.InBattleSurvivalMainCharacterTeleported.Trigger(arena.Hero, VInt3.zero);
        Assert.False(wayOut.Object.ActiveInScene);
        arena.Engine.Process.PlayCeremony(3);
        arena.Run.Frames(20);
        SceneObject pages = arena.Hud.Object.Below<OrderClickComp>()!.Object;
        foreach (int shown in new[] { 1, 2, 0 })
        {
            Assert.Equal(shown, pages.ActiveInScene ? pages.Placement.Children.Count(static page => page.Object.Active) : 0);
            if (shown > 0) arena.Run.Tap("Root-UI/Canvas-MainUI/" + PathBelowHud(pages));
        }

        // The last page comes, and goes, also without clicks.
        arena.Engine.Process.PlayCeremony(3);
        foreach (int shown in new[] { 1, 2, 0 })
        {
            arena.Run.Frames(20, 0.066f);
            Assert.Equal(shown, arena.Hud.Object.AllBelow<LText>().Count(static text => text.Object is { Name: "title", ActiveInScene: true }));
            arena.Run.Frames(165, 0.066f);
        }

        static string PathBelowHud(SceneObject thing) => thing.Name == "Canvas-MainUI" ? "" : $"{PathBelowHud(thing.Placement.Parent!.Object)}/{thing.Name}".TrimStart('/');
    }

    /// <summary>The end of a match also closes the panels that the player has opened.</summary>
    [Fact]
    public void TheEndIsSeenOverAClearFieldOnWhichTheWinnersCheer()
    {
        using var arena = new PlayedArena(map: 1);
        arena.Run.Hit(Engine.Input.Key.M);
        arena.Hud!.OpenSettings();
        arena.Hud.OnClickShowSkillDescription();
        ConfirmPanel.Show("", "Draw less?", null, static () => { });
        BattleEvents.InBattleScreenEffectShow.Trigger((int)ScreenEffectType.OutSurvivalCircle);
        SceneObject rim = World.All<ScreenEffectManager>().Single().Placement.Find("Outside")!.Object;
        Assert.True(rim.Active);
        ((OccupyMode)arena.Engine.MapScript).Finish(2);
        arena.Run.Frames();
        string[] gone = ["Panel_BigMap", "SmallMap", "Joysticks", "BattleSettingPanel"];
        Assert.All(gone, static part => Assert.Null(World.Find("Root-UI/Canvas-MainUI/" + part)));
        Assert.Equal((false, null), (DravUIManager.Instance.IExistPanel("HeroPopupPanel"), World.Find("Root-UI/ConfirmPanel")));
        Assert.False(rim.Active);
        Assert.Equal([false, true], new[] { 1, 2 }.Select(camp => arena.Engine.GetCharactersByCamp(camp)!
            .Where(static hero => hero.Type == CharacterType.Player)
            .All(static hero => hero.Actor!.Object.Below<StateAnimator>()!.Current() is var now && (now.IsNamed("Show") || now.IsNamed("Cheer")))));
    }
}
