using DravGame;
using DravGame.Framework;
using DravNet;
using Engine.Basics;
using Engine.Content;
using Engine.Input;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Ui.Battle;

public class MenuTests
{
    const string Bar = "Root-UI/Canvas-MainUI/MenuBar/Canvas-Menu-Bar-Normal", Panel = "Root-UI/Canvas-MainUI/BattleSettingPanel";

    static T Get<T>(string path) where T : class => World.Find(path)!.Get<T>()!;
    static string Text(string path) => Get<Text>(path).Content;

    [Fact]
    public void SettingsTakeEffectAtOnceAndStayOnceTheMenuIsClosed()
    {
        using var arena = new PlayedArena();
        MusicManager.Instance!.SetVolume(MusicManager.eAudioType.AT_BGM, 0.25f);
        MusicManager.Instance.SetVolume(MusicManager.eAudioType.AT_SE, 0.05f);
        arena.Run.Tap(Bar + "/Menu");
        arena.Run.Frames(10);
        var music = Get<OptionSwitch>(Panel + "/Panel/General/Music/Switch");
        Assert.Equal((1, 0), (music.Value, Get<OptionSwitch>(Panel + "/Panel/General/Sounds/Switch").Value));
        Assert.True(World.Find(Panel + "/Panel/Frame/Leave")!.Active);

        // Presses the fourth of the four volumes for the music, each 96 pixels wide.
        Vec2 at = arena.Run.PlaceOf(Panel + "/Panel/General/Music/Switch");
        arena.Run.Press(at.X + 144, at.Y);
        arena.Run.Release();
        Assert.Equal((3, 3, 1f), (music.Value, GameSetting.Instance.IBGM, MusicManager.Instance.GetVolume(MusicManager.eAudioType.AT_BGM)));

        var panel = Get<BattleSettingPanel>(Panel);
        panel.OnClickShootSet(true);
        var targets = Get<OptionSwitch>(Panel + "/Panel/Aiming/Choice/Switch");
        targets.Value = 1;
        Assert.Equal(1, GameSetting.Instance.IShoot);
        panel.SetShootType(3);
        Assert.Equal((1, 3), (targets.Value, GameSetting.Instance.IShoot));
        panel.SetShootType(4);

        GameSetting.Instance.LoadConfig();
        Assert.NotEqual(3, GameSetting.Instance.IBGM);
        panel.SetMusicVolume(3);
        arena.Run.Tap(Panel + "/Panel/Frame/Back");
        Assert.Null(World.Find(Panel));
        GameSetting.Instance.LoadConfig();
        Assert.Equal(3, GameSetting.Instance.IBGM);

        // The match offers lighter graphics in a question of its own.
        GameSetting.Instance.IFPSRate = 1 - GameSetting.Instance.IFPSRate;
        arena.Hud!.OpenSettings();
        Assert.Equal(GameSetting.Instance.IFPSRate, Get<OptionSwitch>(Panel + "/Panel/General/Power/Switch").Value);
    }

    [Theory]
    [InlineData(LevelType.Normal, true), InlineData(LevelType.Teaching, false)]
    public void LeavingATrainingOrALessonLeadsToTheLobby(LevelType type, bool isTraining)
    {
        using var arena = new PlayedArena();
        (arena.Engine.Info.Type, arena.Engine.Info.IsTrainLevel) = (type, isTraining);
        DrivenMatch.SignIn();
        arena.Run.Tap(Bar + "/Menu");
        arena.Run.Frames(5);
        Get<BattleSettingPanel>(Panel).SetMusicVolume(3);
        arena.Run.Tap(Panel + "/Panel/Frame/Leave");
        arena.Run.Frames(10);
        GameSetting.Instance.LoadConfig();
        Assert.Equal(("Intro", null, 3), (SceneChange.Active, BattleEngine.Current, GameSetting.Instance.IBGM));
    }

    /// <summary>An online match of teams cannot be left. A match in which a computer hero can take over asks the player first.</summary>
    [Theory]
    [InlineData(LevelMode.Team, false)]
    [InlineData(LevelMode.OverThrowBattle, false)]
    [InlineData(LevelMode.Survival, true)]
    public void AnOnlineMatchOfTeamsCannotBeLeft(LevelMode mode, bool canLeave)
    {
        using var arena = new PlayedArena();
        (arena.Engine.Info.Mode, arena.Engine.Info.IsTrainLevel, Lockstep.Instance.IsOffline) = (mode, false, false);
        arena.Hud!.OpenSettings();
        Assert.Equal((canLeave, !canLeave), (World.Find(Panel + "/Panel/Frame/Leave") is not null, World.Find(Panel + "/Panel/Frame/Stay") is not null));
        Get<BattleSettingPanel>(Panel).AskToLeave();
        arena.Run.Frames();
        Assert.Equal(canLeave, DravUIManager.Instance.IExistPanel("PopupPanel"));
        // A match that is over cannot be left.
        arena.Hud.ShowResultTips(1);
        arena.Run.Frames();
        Assert.False(DravUIManager.Instance.IExistPanel("PopupPanel"));
        Assert.NotNull(BattleEngine.Current);
    }

    /// <summary>The heroes' page would lie over the menu. The signs of a lesson stay hidden when the menu takes its place.</summary>
    [Fact]
    public void TheMenuReplacesTheHeroesPage()
    {
        using var arena = new PlayedArena();
        var sign = new SceneObject("Sign");
        sign.Add<TeachingEffectHideLogic>();
        arena.Run.Tap(Bar + "/Hero");
        arena.Run.Frames(5);
        arena.Run.Tap(Bar + "/Menu");
        arena.Run.Frames(5);
        Assert.Equal((false, true, false), (DravUIManager.Instance.IExistPanel("HeroPopupPanel"), World.Find(Panel) is not null, sign.Active));
        // So does a sign that the lesson shows for the first time behind the menu.
        var next = new SceneObject("Next");
        next.Add<TeachingEffectHideLogic>();
        Assert.False(next.Active);
        arena.Run.Hit(Key.Back);
        arena.Run.Frames(2);
        Assert.Equal((true, true), (sign.Active, next.Active));
    }

    /// <summary>Neither the hero nor the map nor the skills behind the open menu react to keys.</summary>
    [Fact]
    public void OnlyTheOpenMenuReactsToKeys()
    {
        using var arena = new PlayedArena();
        arena.Run.Hit(Key.Back);
        arena.Run.Frames(5);
        arena.Told.Clear();
        arena.Run.Hold(10, Key.W, Key.E, Key.M);
        Assert.Empty(arena.Told);
        Assert.Null(arena.Hud!.SmallMapManager!.BigMapManager);

        var power = Get<OptionSwitch>(Panel + "/Panel/General/Power/Switch");
        int before = power.Value;
        arena.Run.Hit(Key.Up);
        arena.Run.Hit(Key.Enter);
        Assert.NotEqual(before, power.Value);
        arena.Run.Hit(Key.Down);
        arena.Run.Hit(Key.Enter);
        Assert.Null(World.Find(Panel));
        arena.Run.Hold(4, Key.W);
        Assert.True(arena.Hero.MoveComp.IsWalking);
    }

    /// <summary>The match asks this when its server does not answer. Enter goes on waiting.</summary>
    [Fact]
    public void OnlyAnOpenQuestionReactsToKeys()
    {
        using var arena = new PlayedArena();
        LockstepLooper.HandleDisconnect();
        arena.Run.Frames(5);
        arena.Told.Clear();
        arena.Run.Hold(10, Key.W, Key.E, Key.M);
        Assert.Empty(arena.Told);
        arena.Run.Hit(Key.Enter);
        arena.Run.Frames();
        Assert.False(DravUIManager.Instance.IExistPanel("PopupPanel"));
    }

    [Fact]
    public void TheMenuBarCountsThePlayersResults()
    {
        using var arena = new PlayedArena();
        string Counts() => Text(Bar + "/Plate/Defeated/Text") + Text(Bar + "/Plate/Fallen/Text") + Text(Bar + "/Plate/Helped/Text");
        Assert.Equal("000", Counts());
        arena.Hero.Die(null, null, Character.DieType.normal);
        Assert.Equal("010", Counts());
    }

    [Theory]
    [InlineData(99, true, "99ms", 0)]
    [InlineData(100, true, "100ms", 1)]
    [InlineData(200, true, "200ms", 2)]
    [InlineData(900, true, "460ms", 2)]
    [InlineData(99, false, "99ms", 3)]
    public void TheColourOfTheNetworkDelayRatesIt(int ping, bool isOnline, string shown, int level)
    {
        using var arena = new PlayedArena();
        arena.Run.IsOnline = isOnline;
        NetManager.Instance.UdpPing = ping;
        MessageManager.DispatchMessage(MessageLocal.PingUpdate, NetManager.Instance);
        Text label = Get<Text>(Bar + "/Plate/Delay");
        Assert.Equal((shown, WifiInfo.TextColor[level]), (label.Content, label.Colour));
    }
}
