using System.Collections.Generic;
using System.Linq;
using DravGame;
using Xunit;
using static DravGame.CharacterHeadUI;

namespace Game.Tests.Battle.Mode;

public sealed class MapScriptTests
{
    [Fact]
    public void RulesHaveTheirTurnsInOrderAndTheModeTheLast()
    {
        var calls = new List<string>();
        var mode = new Mode(calls);
        using var match = Heroes.Match(LevelMode.Team, 1);
        match.Start(new MatchEngine { Rules = mode }).Step();
        Assert.Equal(["a init", "b init", "a", "b", "mode", "a late", "b late"], calls);
        Assert.Equal("a", mode.GetLogicComponent<Rule>()!.Name);
        Assert.Null(mode.GetLogicComponent<GameLogicSneak>());
    }

    [Theory]
    [InlineData("DarwinIsland", typeof(IoMode)), InlineData("Occupy", typeof(OccupyMode)), InlineData("TurretDefenseOccupy", typeof(TurretDefenseOccupy))]
    [InlineData("HourGlassOccupyMode", typeof(HourGlassOccupyMode)), InlineData("OldTraningTest", typeof(OldTraningTest)), InlineData("Fair", typeof(Fair))]
    [InlineData("OverThrowBattle", typeof(OverThrowBattle)), InlineData("SurvivalMode", typeof(SurvivalMode))]
    [InlineData("NoviceTeachingMode", typeof(TeachingModeNewAccount)), InlineData("IO_Teaching", typeof(TeachingModeIO))]
    [InlineData("Team_Teaching", typeof(TeachingModeTeam)), InlineData("Survival_Teaching", typeof(TeachingModeSurvival))]
    [InlineData("Character_Teaching", typeof(TeachingModeChar)), InlineData("occupy", null), InlineData(null, null)]
    public void ModesGoByTheirExactNames(string? name, System.Type? mode)
    {
        using var log = new LogLines();
        Assert.Equal(mode, BaseMapScript.CreateScriptByType(name)?.GetType());
        if (mode is not null) Assert.Empty(log);
        else Assert.Contains("Cannot find MapMode with name:" + name, Assert.Single(log));
    }

    /// <summary>Heroes in another area would take the open one, too.</summary>
    [Fact]
    public void OfTheAreasThatAreTakenInTurnOnlyOneIsOpen()
    {
        using Match match = new Match().OnMap(17).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2).Start();
        match.Step(21 * 1000 / match.Setup.FrameInterval);
        PeriodData[] areas = match.Engine.Scene.MapData!.Object.Get<RepeatOccupyModeDataHolder>()!.PeriodDataList;
        Assert.Equal([true, false, false], areas.Select(static area => area.OccupyArea!).Distinct().Select(static area => area.Object.Active));
    }

    [Fact]
    public void OnlyMapsWithABuffForItHaveSneakAttacks()
    {
        foreach (int buff in new[] { 0, 5 })
        {
            using Match match = Heroes.Match(LevelMode.Team, 1);
            TableMapScriptable.Get()!.GetData(1)!.SneakBuffID = buff;
            Assert.Equal(buff, match.Start().Engine.MapScript.GetLogicComponent<GameLogicSneak>()?.SneakBuffId ?? 0);
        }
    }

    [Theory]
    [InlineData(1, 3), InlineData(2, 4), InlineData(3, 5), InlineData(0, 10), InlineData(4, 10)]
    public void TheWaitForARevivalGoesByModeAndLevel(int rule, int seconds)
    {
        using var match = Heroes.Match(LevelMode.Team, 1);
        TableMapUIScriptable.Use(new TableMapUI { ID = 1, RespawnTimeRule = rule });
        TableIOLootRatioScriptable.Use(new TableIOLootRatio
        { Level = 1, RespawnTime1 = VFixedPoint.Create(3), RespawnTime2 = VFixedPoint.Create(4), RespawnTime3 = VFixedPoint.Create(5) });
        match.Start();
        Assert.Equal(seconds, match.Engine.MapScript.GetReviveWaitTime(Heroes.Of(match, 0)).ToInt);
    }

    [Fact]
    public void TheClockRunsDownAndSidesHaveTheirColours()
    {
        using var match = Heroes.Match(LevelMode.Team, 1, 1, 2);
        TableMapScriptable.Get()!.GetData(1)!.EndTime = 3;
        match.Setup.FrameInterval = 500;
        BaseMapScript mode = match.Start().Engine.MapScript;
        match.Step(3);
        Assert.Equal(2, mode.GetLeftTime());
        match.Step(9);
        Assert.Equal(0, mode.GetLeftTime());
        Assert.Equal([TintType.Self, TintType.Ally, TintType.Enemy],
            [mode.GetTintType(Heroes.Of(match, 0)), mode.GetTintType(Heroes.Of(match, 1)), mode.GetTintType(Heroes.Of(match, 2))]);
        Assert.Equal((TintType.Self, TintType.Enemy), (mode.GetCampTintType(1), mode.GetCampTintType(2)));
    }

    /// <summary>A room can begin a match of three camps with two of them. The empty one must not win a draw.</summary>
    [Fact]
    public void ACampWithoutPlayersComesLast()
    {
        using var match = Heroes.Match(LevelMode.OverThrowBattle, 2, 3);
        TableMapScriptable.Get()!.GetData(1)!.CampCount = 3;
        var mode = new OverThrowBattle();
        match.Start(new MatchEngine { Rules = mode });
        Assert.Equal([2, 0, 1], new[] { 1, 2, 3 }.Select(mode.PlaceOf));
    }

    [Fact]
    public void ACooldownEndsOnItsFrame()
    {
        using var match = Heroes.Start(1);
        var cooldown = new CooldownGroup();
        Assert.True(cooldown.IsCooldownFinish(match.Engine));
        cooldown.Reset(match.Engine, match.Engine.Dt * 4);
        Assert.Equal(0, cooldown.GetNormalizedCooldown(match.Engine));
        match.Step(3);
        Assert.Equal((false, 0.25f), (cooldown.IsCooldownFinish(match.Engine), cooldown.GetNormalizedCooldown(match.Engine)));
        match.Step();
        Assert.Equal((true, 0f), (cooldown.IsCooldownFinish(match.Engine), cooldown.GetNormalizedCooldown(match.Engine)));
    }

    sealed class Mode(List<string> calls) : EmptyMapScript
    {
        protected override void CreateGameplays()
        {
            base.CreateGameplays();
            Add(new Rule("a", calls));
            Add(new Rule("b", calls));
        }

        public override void OnTick(VFixedPoint dt) => calls.Add("mode");
    }

    sealed class Rule(string name, List<string> calls) : GameLogicBase
    {
        public string Name => name;

        public override void OnInit(BattleEngine engine) => calls.Add(name + " init");
        public override void OnUpdate(VFixedPoint dt) => calls.Add(name);
        public override void OnUpdateLate(VFixedPoint dt) => calls.Add(name + " late");
    }
}
