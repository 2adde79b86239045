using System.Collections.Generic;
using DravGame;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Battle.Ai;

/// <summary>Monsters and summons that the computer plays, on a shipped map. Each has the rifle of hero 1.</summary>
public sealed class UnitAiTests : System.IDisposable
{
    const int Crossing = 1, Ranger = 1, Confectioner = 19, Second = 15;

    // Places on open ground: the hero's (middle), and places 6 (near) and 13 units (far) from it.
    static readonly VInt3 middle = MapOf.At(0, 0), near = MapOf.At(6, 0), far = MapOf.At(13, 0);

    readonly Match match = new Match().OnMap(Crossing).Add(Confectioner, camp: 1).Add(Confectioner, camp: 2);

    public void Dispose() => match.Dispose();

    [Theory]
    [InlineData("MonsterLowAI", true, false)]
    [InlineData("MonsterMiddleAI", false, false)]
    [InlineData("MonsterHighAI", true, false)]
    [InlineData("MonsterEscapeAI", false, true)]
    [InlineData("MiddleMonsterSM", false, false)]
    [InlineData("NewbieTutorial1SM", true, true)]
    [InlineData("NewbieTutorial2SM", true, false)]
    [InlineData("NewbieTutorial3SM", false, true)]
    [InlineData("EngineerRobotAI", true, false)]
    [InlineData("SubstitudeAssassinAI", true, false)]
    public void TheKindOfAUnitDecidesWhetherItShootsAtANearHero(string kind, bool isShot, bool walks)
    {
        Character unit = Put(kind, near);
        match.Step(4 * Second);
        Assert.Equal(isShot, IsHurt(Hero));
        Assert.Equal(walks, VInt3.Distance(unit.Position, near) > VFixedPoint.One);
    }

    [Theory]
    [InlineData("MonsterHighAI", true)]
    [InlineData("SubstitudeAssassinAI", true)]
    [InlineData("MonsterLowAI", false)]
    [InlineData("EngineerRobotAI", false)]
    public void TheKindOfAUnitDecidesWhetherItFollowsAFarHero(string kind, bool follows)
    {
        Character unit = Put(kind, far);
        match.Step(4 * Second);
        Assert.Equal(follows, VInt3.Distance(unit.Position, far) > VFixedPoint.One);
        Assert.Equal(follows, IsHurt(Hero));
    }

    [Theory]
    [InlineData("MonsterMiddleAI")]
    [InlineData("MiddleMonsterSM")]
    public void AHitUnitStrikesBackAndHealsInPeace(string kind)
    {
        Character unit = Put(kind, near);
        DamageTests.Hit(match, unit, 500, by: 0);
        match.Step(4 * Second);
        Assert.True(IsHurt(Hero));
        Hero.SetPosition(MapOf.At(-26, 0));
        match.Step(20 * Second);
        Assert.Equal(unit.MaxHP, unit.CurrHP);
    }

    /// <summary>Some weapons hurt their own user.</summary>
    [Fact]
    public void AUnitTakesNoRevengeOnItself()
    {
        Character unit = Put("MiddleMonsterSM", near);
        unit.TakeDamage(new Damage { Amount = VFixedPoint.One, Caster = unit });
        Assert.True(match.Engine.AIMgr.GetAgent(unit.CharacterIndex)!.IsSafe());
    }

    /// <summary>The centre of a unit cannot come closer to a pillar than the unit's radius.</summary>
    [Fact]
    public void AGoalCloseToAWallIsReachedBesideIt()
    {
        Character unit = Put("MiddleMonsterSM", MapOf.At(-7, 5));
        VInt3 besidePillar = new(VFixedPoint.Create(-9.95f), VFixedPoint.Zero, VFixedPoint.Create(5.5f));
        AIAgent agent = match.Engine.AIMgr.GetAgent(unit.CharacterIndex)!;
        agent.NavigateTo(MovePurpose.Patrol, besidePillar, VFixedPoint.Zero);
        match.Step(3 * Second);
        Assert.Equal((TreeStatus.Success, false), (agent.IsMoveEnd(MovePurpose.Patrol), unit.MoveComp.IsWalking));
        Assert.True(VInt3.Distance(unit.Position, besidePillar) < VFixedPoint.Half);
    }

    /// <summary>Between two characters at the same position there is no direction in which one could step away from the other.</summary>
    [Fact]
    public void AUnitOnTheSpotOfItsEnemyStepsAside()
    {
        Character unit = Put("MiddleMonsterSM", middle);
        var dodge = new AIMoveTaskDodge(match.Engine.AIMgr.GetAgent(unit.CharacterIndex)!.MoveUnit, unit);
        dodge.InitDodge(Hero, VFixedPoint.One, VFixedPoint.Two);
        Assert.NotEqual(VInt3.zero, dodge.GetDodgeDir());
    }

    [Fact]
    public void ADeadUnitWithHealthLeftIsNoTargetAnyMore()
    {
        Character unit = Put("MiddleMonsterSM", middle + new VInt3(3, 0, 0));
        AIAttackUnit attack = match.Engine.AIMgr.GetAgent(unit.CharacterIndex)!.AttackUnit;
        attack.SearchTarget(VFixedPoint.Create(10));
        Character target = attack.Target!;
        target.Die(null, null, Character.DieType.normal);
        Assert.True(target.CurrHP > VFixedPoint.Zero);
        match.Step();
        Assert.Null(attack.Target);
    }

    [Theory]
    [InlineData("MonsterEscapeAI")]
    [InlineData("MiddleMonsterSM")]
    public void TheDeadThinkNoMore(string kind)
    {
        Character unit = Put(kind, far);
        unit.Die(null, null, Character.DieType.normal);
        match.Step(20 * Second);
        BattleEvents.CharacterTakeDamage.Trigger(unit, new Damage { Amount = VFixedPoint.One, Caster = Hero });
        Assert.Null(match.Engine.AIMgr.GetAgent(unit.CharacterIndex));
        Assert.NotEqual(AIBehaviourMode.State_Path_Destination, (unit.BtAI as BtBaseAI)?.AIActionType);
    }

    [Fact]
    public void ALevelWithoutAnIntervalShootsAtTheUsualPace() =>
        Assert.Equal((VFixedPoint.One, VFixedPoint.Half), (new TableAILevel().IntervalModulus, new TableAILevel { AttackInterval = 50 }.IntervalModulus));

    [Fact]
    public void ATeamAgentKnowsWhenTheMatchOpensAndWhereToGo()
    {
        match.Start();
        // The AI agent gets the name of a behaviour tree that does not exist.
        match.Run.Expect("failed to load");
        var agent = new AITeamOccupyDotAgent("none", Hero);
        agent.GetDoorInfo(1);
        Assert.False(agent.IsDoorOpen);
        match.Step(2 * Second);
        agent.GetDoorInfo(1);
        agent.GetDoorInfo(100);
        Assert.Equal((true, true), (agent.IsDoorOpen, agent.IsNeedToOccupy()));
        Assert.Contains(agent.GetOccupyPoint(), MapDataHolder.Instance!.AttackDefensePts.ConvertAll(static point => new VInt3(point.Position)));
    }

    [Fact]
    public void ABossTurnsCrazyAndAttacksWhoHurtsItMost()
    {
        match.Add(Confectioner, camp: 1);
        Character boss = Put("SurviveBossAI", near), other = match.Engine.GetPlayerCharacter(2)!;
        other.SetPosition(MapOf.At(4, 2));
        match.Step(2 * Second);
        var ai = (SurviveBossAI)boss.BtAI!;
        Assert.Equal((SurviveBossAI.BossState.Patrol, true), (ai.CurBossState, IsHurt(Hero) || IsHurt(other)));
        DamageTests.Hit(match, boss, 500, by: 2);
        match.Step(2 * Second);
        Assert.Equal((SurviveBossAI.BossState.Crazy, other), (ai.CurBossState, ai.AITarget));
    }

    [Fact]
    public void ACampAloneAtTheSwitchTakesTheGun()
    {
        TableMapScriptable.Get()!.GetData(Crossing)!.MapScript = "TurretDefenseOccupy";
        var config = MapDataHolder.Instance!.Object.Get<OccupyModeConfig>()!;
        (config.TurretOccupyArea, config.TurrentOccupyIncreaseSpeed) = (MapOf.Point(0, 0), VFixedPoint.Two);
        config.TurretOccupyArea.LocalScale = new Vec3(4, 1, 4);
        Character gun = Put("TurretOccupyAI", far);
        var told = new List<string>();
        void Note(string what) => told.Add($"{match.Engine.Ticks / Second} {what}");
        BattleEvents.TurretEnterCharge.Register(seconds => Note("charge " + seconds));
        BattleEvents.TurretEnterNeutral.Register(() => Note("neutral"));
        BattleEvents.TurretEnterOccuped.Register(camp => Note("taken by " + camp));
        for (int second = 0; second < 60; second++)
        {
            match.Step(Second);
            BattleEvents.InBattleMainPlayerSwitch.Trigger(second % 2);
        }
        // The map's gun charges after 15 seconds and is neutral 20 seconds later. A camp takes it in 50 frames at the switch and keeps it for 10 seconds.
        // The test watches another player in each second, which must change nothing.
        Assert.Equal(["14 charge 20", "34 neutral", "38 taken by 1", "48 charge 20"], told);
        Assert.Equal(1, gun.Camp);
    }

    /// <summary>Two invisible heroes would wait at the switch without seeing each other, and neither team would get the gun.</summary>
    [Fact]
    public void AnInvisibleHeroLeavesTheSwitchToTheOthers()
    {
        TableMapScriptable.Get()!.GetData(Crossing)!.MapScript = "TurretDefenseOccupy";
        MapDataHolder.Instance!.Object.Get<OccupyModeConfig>()!.TurretOccupyArea = MapOf.Point(0, 0);
        match.Start();
        BattleEvents.TurretChargeLeftTime.Trigger(3);
        Assert.NotNull(match.Engine.MapScript.GoalOf(Hero));
        Hero.TurnOnState(CharacterStateType.Transparent, VFixedPoint.One);
        Assert.Null(match.Engine.MapScript.GoalOf(Hero));
    }

    [Fact]
    public void AHeroOfTheGrowthModeSleepsWhileNoPlayerIsThere()
    {
        TableMapScriptable.Get()!.GetData(Crossing)!.AIString = "IOHerorAI";
        match.Start();
        Character computer = match.Engine.GetPlayerCharacter(1)!;
        computer.SetPosition(near);
        Hero.SetPosition(middle);
        BtAIManager.Instance.DealAICharacter(computer, true, AIType.HangUpAI, 2);
        match.Step(4 * Second);
        Assert.True(IsHurt(Hero) && !computer.IsSleep);
        BtAIManager.Instance.DealAICharacter(Hero, true, AIType.HangUpAI, 2);
        match.Step(4 * Second);
        Assert.True(computer.IsSleep && Hero.IsSleep);
    }

    Character Hero => match.Engine.GetPlayerCharacter(0)!;

    /// <summary>Starts the match with a unit of the given AI at a place and the hero in the middle. The other hero stays in its camp, far away.</summary>
    Character Put(string kind, VInt3 place)
    {
        TableCharacter row = TableCharacterScriptable.Get()!.GetData(Ranger)!;
        (row.BTAI, row.CharacterScript) = (kind, NamedClasses<StateBaseAI>.Find(kind) is null ? "Monster" : "");
        match.Start();
        Hero.SetPosition(middle);
        Character unit = match.Engine.CharacterMgr.Spawn(Ranger, 2, CharacterType.Monster, place, VInt3.forward, false)!;
        BtAIManager.Instance.CreateStateAI(unit);
        return unit;
    }

    static bool IsHurt(Character character) => character.CurrHP < character.MaxHP;
}
