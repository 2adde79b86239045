using System;
using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Battle;
using SmallMap;
using Xunit;

namespace Game.Tests.Ui.Battle;

public sealed class SurvivalPanelTests : IDisposable
{
    readonly Match match = new();

    public SurvivalPanelTests() => match.Setup.Mode = LevelMode.Survival;

    public void Dispose() => match.Dispose();

    [Theory]
    [InlineData(5, true, "02:17"), InlineData(30, true, "01:52"), InlineData(150, false, "00:00")]
    public void TheTopOfTheScreenCountsDownToTheClosingCircle(int second, bool isHolding, string left)
    {
        match.OnMap(7).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2).Start(withScene: true);
        foreach (int hero in new[] { 0, 1 }) Heroes.Of(match, hero).TurnOnState(CharacterStateType.CannotDamage, VFixedPoint.Create(999));
        match.Step(second * 15);
        match.Run.Frames(2);
        UICircleMonitor panel = DravUIManager.Instance.m_BattleMainUI!.Object.Below<UICircleMonitor>()!;
        Assert.Equal((isHolding, !isHolding), (panel.ToSpreadTitle.Object.Active, panel.SpreadingTitle.Object.Active));
        if (isHolding) Assert.Equal(left, panel.CountDownTime.Content);
    }

    [Fact]
    public void ARingFadesAroundTheSunWhenTheDayEnds()
    {
        match.OnMap(7).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2).Start(withScene: true).Run.Frames(2);
        UIDayNightMonitor sign = DravUIManager.Instance.m_BattleMainUI!.Object.Below<UIDayNightMonitor>()!;
        sign.PlaySwitchEffect(true);
        match.Run.Frames(3);
        Assert.InRange(sign.EffectDayToNight.Get<Image>()!.Colour.A, 0.3f, 0.8f);
    }

    /// <summary>The player of a fallen hero can switch between the living members of the team, and is switched when the watched one falls.</summary>
    [Fact]
    public void AFallenPlayerWatchesTheTeam()
    {
        match.OnMap(8).Add(hero: 1, camp: 1).Add(hero: 1, camp: 1).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2).Start(withScene: true).Run.Frames(3);
        Fall(0);
        SceneObject lesson = World.Find("SurvivalDeathTeachingPanel")!;
        SurvivalWatchPanel panel = DravUIManager.Instance.m_BattleMainUI!.Object.Below<SurvivalWatchPanel>()!;
        Assert.Equal((true, false), (panel.buttonWatch.Object.Active, panel.buttonSwitch.Object.Active));
        // The death of a monster changes nothing: the player still reads why the hero has fallen.
        match.Engine.CharacterMgr.Spawn(10204, 0, CharacterType.Monster, VInt3.zero, VInt3.forward, false)!.Die(null, null, Character.DieType.normal);
        Assert.Equal((0, true, true), (match.Engine.MyPlayerIndex, lesson.Active, panel.buttonSwitch.Object.Active));
        match.Engine.Stats.GetPlayerStats(1)!.Kill = 3;
        panel.buttonWatch.OnClick.Call();
        Assert.False(lesson.Active);
        Assert.Equal("03", DravUIManager.Instance.m_BattleMainUI!.Object.Below<UIMenuBarSurvival>()!.SurvivalInfo.TextKill!.Content);
        Assert.Equal((1, true, false, false),
            (match.Engine.MyPlayerIndex, panel.buttonSwitch.Object.Active, panel.buttonWatch.Object.Active, panel.buttonExit.Object.Active));
        var chat = DravUIManager.Instance.m_BattleMainUI!.Object.Below<UIBattleChatPanel>()!;
        Assert.False(chat.btnChat.Object.ActiveInScene);
        panel.buttonChat.OnClick.Call();
        Assert.True(chat.chatList.ActiveInScene);
        Heroes.Of(match, 1).CurrHP = VFixedPoint.Create(345);
        match.Run.Frames(2);
        Assert.Equal("345", panel.Object.Below<DetailAvatarInfo>()!.HPText.Content);
        Fall(1);
        Assert.Equal((2, false, false), (match.Engine.MyPlayerIndex, panel.buttonSwitch.Object.Active, match.Engine.IsDecided));

        // The team can win without the fallen hero.
        DravUIManager.Instance.m_BattleMainUI!.ShowIOFinishPanel(1);
        Assert.False(panel.Object.Active);
        Fall(2);
        Assert.Equal((0, true), (match.Engine.MyPlayerIndex, match.Engine.IsDecided));
    }

    /// <summary>Whoever holds the key reads the line for the team without sending it.</summary>
    [Fact]
    public void ALineForTheTeamIsSentByATapOnly()
    {
        match.OnMap(8).Add(hero: 1, camp: 1).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2).Start(withScene: true).Run.Frames(3);
        Heroes.Of(match, 0).CurrHP = VFixedPoint.Create(100);
        match.Step(15 * 15);
        match.Run.Frames(3);
        Assert.Contains("I have only", World.All<AutoChatPanel>().Single().Key.Object.Below<Text>()!.Content);
        Vec2 key = match.Run.PlaceOf("Say");
        match.Run.Press(key.X, key.Y);
        match.Run.Frames(15);
        Assert.Contains("I have only", DravUIManager.Instance.m_BattleMainUI!.Placement.Find(SkillTip.Path + "/Image/Text")!.Object.Get<Text>()!.Content);
        match.Run.Release();
        match.Run.Frames(2);
        Assert.True(AutoChatMsgManager.Instance.IsQuickMsgUseful());
        match.Run.Tap("Say");
        Assert.False(AutoChatMsgManager.Instance.IsQuickMsgUseful());
    }

    /// <summary>The small map shows only the surroundings of the player. What is written on it moves with the streets below.</summary>
    [Fact]
    public void TheMapTellsWhenABigMonsterIsBack()
    {
        DravNetworkManager.Instance.LevelID = 7;
        match.OnMap(7).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2).Start(withScene: true);
        match.Step(60);
        MonsterIndicator mark = World.All<MonsterIndicator>().First(static mark => mark.curMonster is not null);
        mark.curMonster!.Die(null, null, Character.DieType.normal);
        Heroes.Of(match, 0).SetPosition(new VInt3(20, 0, 10));
        match.Step(2);
        match.Run.Frames(30);
        Assert.Equal((false, true), (mark.imgIcon.Object.ActiveInScene, mark.textTime.Object.ActiveInScene));
        Assert.Equal(0, Vec3.Distance(mark.Placement.Position, mark.textTime.Placement.Position), 0.01f);
    }

    /// <summary>A line on the map leads to the next safe circle. In the last one it would lead out of safety.</summary>
    [Theory]
    [InlineData(0, true), InlineData(-300, false)]
    public void TheMapLeadsToTheNextCircle(float start, bool isLed)
    {
        match.OnMap(7).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2).Start(withScene: true);
        MapDataHolder.Instance!.GetMapEvent<SurvivalCircle>(DravGame.EventType.SurvivalCircle)!.ResetStartTime(start);
        match.Step(2);
        match.Run.Frames(20);
        CharacterIndicator mark = DravUIManager.Instance.m_BattleMainUI!.SmallMapManager!.GetCharacterIndicator(Heroes.Of(match, 0).CharacterIndex)!;
        Assert.Equal(isLed, mark.lineRect!.Object.Active);
    }

    void Fall(int hero)
    {
        Heroes.Of(match, hero).Die(null, null, Character.DieType.fall);
        match.Step();
        match.Run.Frames(2);
    }
}
