using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using DravGame;
using DravGame.AI.BTAction;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Battle.Ai;

/// <summary>Heroes that the computer plays, on shipped maps.</summary>
public sealed class ComputerHeroTests
{
    const int Crossing = 1, Pinwheel = 4, Quarters = 7, Fair = 16, Second = 15, Level = 2;

    [Fact]
    public void ComputerHeroesFightForThePointUntilOneCampHasWon()
    {
        using Match match = StartTeams(withScene: true);
        for (int i = 0; i < 6; i++) Hand(match, i, isComputer: true);
        while (match.Engine.State == BattleEngine.EState.Running) match.Step();
        Assert.InRange(match.Engine.Ticks, 80 * Second, 370 * Second);
        Assert.InRange(match.Engine.MapScript.WinnerCamp, 1, 2);
        Assert.All(Enumerable.Range(0, 6), i => Assert.InRange(match.Engine.Stats.GetPlayerStats(i)!.Damage, 500, 50000));
    }

    /// <summary>Operations of computer heroes are not sent over the network, so every client must compute the same ones.</summary>
    [Theory]
    [InlineData("DOTNET_EnableHWIntrinsic=0")]
    [InlineData("DOTNET_TieredCompilation=0")]
    public void EveryMachineThinksTheSame(string setting) => Assert.Equal(Keys(), ChildProcess.Run(Keys, setting));

    static string Keys()
    {
        using Match match = StartTeams(withScene: false);
        for (int i = 0; i < 6; i++) Hand(match, i, isComputer: true);
        var keys = new StringBuilder();
        for (int frame = 0; frame < 60 * Second; frame++)
        {
            match.Step();
            keys.Append(match.Engine.GetVerifyKey()).Append('\n');
        }
        return keys.ToString();
    }

    /// <summary>Ten heroes gain experience from balls and monsters that appear at random.</summary>
    [Fact]
    public void AGrowthMatchIsTheSameWithAndWithoutAScene()
    {
        Assert.Equal(Keys(false), Keys(true));

        static List<int> Keys(bool withScene)
        {
            using var match = new Match().OnMap(3);
            match.Setup.Mode = LevelMode.IO;
            for (int i = 0; i < 10; i++) match.Add(hero: new[] { 1, 4, 19 }[i % 3], camp: i + 1);
            match.Start(withScene: withScene);
            for (int i = 1; i < 10; i++) Hand(match, i, isComputer: true);
            var keys = new List<int>();
            for (int frame = 0; frame < 40 * Second; frame++)
            {
                match.Step();
                keys.Add(match.Engine.GetVerifyKey());
            }
            return keys;
        }
    }

    /// <summary>Between two heroes at the same position there is no direction in which one could step away from the other.</summary>
    [Fact]
    public void TwoHeroesOnOneSpotPart()
    {
        using Match match = Start(false, 1);
        for (int i = 0; i < 2; i++) Hero(match, i).SetPosition(VInt3.zero);
        for (int i = 0; i < 2; i++) Hand(match, i, isComputer: true);
        match.Step(4 * Second);
        Assert.True(VInt3.Distance(Hero(match, 0).Position, Hero(match, 1).Position) > VFixedPoint.One);
    }

    /// <summary>A bow has hardly any range between two shots, but its hero must not run up to the enemy then.</summary>
    [Fact]
    public void ABowyerKeepsItsDistance()
    {
        using Match match = Start(false, 6);
        (Character bowyer, Character enemy) = (Hero(match, 0), Hero(match, 1));
        bowyer.SetPosition(VInt3.zero);
        enemy.SetPosition(VInt3.forward * 10);
        Hand(match, 0, isComputer: true);
        VFixedPoint least = VFixedPoint.MaxValue;
        for (int i = 0; i < 20 * Second; i++)
        {
            enemy.CurrHP = enemy.MaxHP;
            match.Step();
            least = FMath.Min(least, VInt3.Distance(bowyer.Position, enemy.Position));
        }
        Assert.InRange(least.ToFloat, 2, 10);
    }

    [Fact]
    public void AHurtHeroStandsStillAtHome()
    {
        using Match match = Start(false, 1);
        Hand(match, 0, isComputer: true);
        for (int i = 0; i < 4 * Second; i++)
        {
            Hero(match, 0).CurrHP = VFixedPoint.One;
            match.Step();
        }
        Assert.False(Hero(match, 0).MoveComp.IsWalking);
    }

    [Fact]
    public void ComputerHeroesStayOutOfTheCampOfAnIdleTeam()
    {
        using var match = new Match().OnMap(Pinwheel);
        (match.Setup.Mode, match.Setup.RandomSeed) = (LevelMode.OverThrowBattle, 9);
        match.Add(hero: 1, camp: 1).Add(hero: 4, camp: 1).Add(hero: 21, camp: 2).Add(hero: 25, camp: 2).Add(hero: 11, camp: 3).Add(hero: 10, camp: 3);
        match.Start(withScene: false).Step();
        for (int i = 2; i < 6; i++) Hand(match, i, isComputer: true);
        int hurt = 0;
        for (int frame = 0; frame < 120 * Second; frame++)
        {
            match.Step();
            hurt += Enumerable.Range(2, 4).Count(i => Hero(match, i).Alive && HealArea.IsHurting(Hero(match, i)));
        }
        Assert.InRange(hurt, 0, 8 * Second);
    }

    /// <summary>A hero cannot fire while it aims a skill, so it must take the skill back when it retreats.</summary>
    [Fact]
    public void ComputerHeroesTakeBackSkillsThatTheyNoLongerAim()
    {
        using Match match = StartTeams(withScene: false);
        for (int i = 0; i < 6; i++) Hand(match, i, isComputer: true);
        var held = new int[6];
        int longest = 0;
        for (int frame = 0; frame < 120 * Second; frame++)
        {
            match.Step();
            for (int i = 0; i < 6; i++)
            {
                bool isAimed = Enumerable.Range(2, 3).Any(slot => Hero(match, i).GetSkillBySlot(slot)!.IsCasting());
                held[i] = isAimed ? held[i] + 1 : 0;
                longest = Math.Max(longest, held[i]);
            }
        }
        Assert.InRange(longest, 1, 5 * Second);
    }

    /// <summary>If nothing stopped a hero whose player takes over from the computer, it would go on walking for some seconds.</summary>
    [Theory]
    [InlineData(Crossing, LevelMode.Team)]
    [InlineData(Quarters, LevelMode.Survival)]
    public void AHeroStopsWalkingWhenItsPlayerComesBack(int map, LevelMode mode)
    {
        using var match = new Match();
        match.Setup.Mode = mode;
        match.OnMap(map).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2).Start().Step();
        Hand(match, 0, isComputer: true);
        for (int i = 0; i < 20 * Second && !Hero(match, 0).MoveComp.IsWalking; i++) match.Step();
        Assert.True(Hero(match, 0).MoveComp.IsWalking);
        Hand(match, 0, isComputer: false);
        match.Step();
        Assert.False(Hero(match, 0).MoveComp.IsWalking);
    }

    /// <summary>A player who leaves with a finger on the trigger never lets go of it.</summary>
    [Theory]
    [InlineData(Crossing, LevelMode.Team)]
    [InlineData(Quarters, LevelMode.Survival)]
    public void AHeroStopsFiringWhenItsPlayerLeaves(int map, LevelMode mode)
    {
        using var match = new Match();
        match.Setup.Mode = mode;
        match.OnMap(map).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2).Start().Step();
        for (int i = 0; i < 20 * Second && Hero(match, 0).CurrentSkill is null; i++)
        {
            match.Use(0, Character.MainSkillSlot, InputType.Down, VInt3.forward);
            match.Step();
        }
        Assert.NotNull(Hero(match, 0).CurrentSkill);
        Hand(match, 0, isComputer: true);
        Assert.Null(Hero(match, 0).CurrentSkill);
    }

    [Fact]
    public void ACharmedHeroOfSurvivalThinksAgainAfterwards()
    {
        const int charm = 1999411;
        using var match = new Match();
        match.Setup.Mode = LevelMode.Survival;
        match.OnMap(Quarters).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2).Start().Step();
        Hand(match, 0, isComputer: true);
        Character hero = Hero(match, 0);
        Assert.NotNull(match.Engine.BuffMgr.AddBuff(Hero(match, 1), hero, charm, 0, false));
        match.Step(2 * Second);
        Assert.Null(hero.FindBuff(charm));
        Assert.NotNull(match.Engine.AIMgr.GetAgent(hero.CharacterIndex));
    }

    /// <summary>The computer plays a charmed hero, whose player leaves or comes back meanwhile.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AfterACharmTheHeroBelongsToWhoeverPlaysItThen(bool hasLeft)
    {
        const int charm = 1999411;
        using var match = new Match();
        match.OnMap(Crossing).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2).Start().Step();
        Hand(match, 0, isComputer: !hasLeft);
        match.Engine.BuffMgr.AddBuff(Hero(match, 1), Hero(match, 0), charm, 0, false);
        match.Step();
        Hand(match, 0, isComputer: hasLeft);
        match.Step(2 * Second);
        Assert.Equal((null, hasLeft), (Hero(match, 0).FindBuff(charm), Hero(match, 0).IsHangUpAI));
    }

    /// <summary>A hero who has healed on the way to a health pack cannot take it. If it went on there when it wants a ball, it would never leave.</summary>
    [Fact]
    public void AHeroWhoWantsABallForgetsTheHealthPack()
    {
        const eItemID healthPack = (eItemID)9;
        using Match match = Start(false, 1);
        Hand(match, 0, isComputer: true);
        var mind = (NormalHeroAI)Hero(match, 0).BtAI!;
        Assert.Equal(eItemType.HpBag, match.Engine.ItemMgr.CreateItem(healthPack, Hero(match, 0).Position)!.Info.Type);
        Assert.Equal((true, false), (mind.FindCandy(eItemType.HpBag), mind.FindCandy(eItemType.ScoreBall_DieDrop)));
    }

    /// <summary>The computer hero is alone with the chest at first, and then an enemy hits the hero. As with a monster, the hero first breaks the chest.</summary>
    [Fact]
    public void AChestIsATargetLikeAMonster()
    {
        using Match match = StartAtChest(out Character box, out AIAgent agent);
        AIAttackUnit fight = agent.AttackUnit;
        match.Step(2 * Second);
        Assert.Equal(box, fight.Target);
        Hero(match, 1).SetPosition(Hero(match, 0).Position + VInt3.right * 3);
        DamageTests.Hit(match, Hero(match, 0), 10, by: 1);
        match.Step(2 * Second);
        Assert.Equal(box, fight.Target);
    }

    /// <summary>Heroes with less than half of their health do not attack chests: they would only stand there.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(0.4f, false)]
    public void AHeroGoesToAChestOnlyToBreakIt(float health, bool goes)
    {
        using Match match = StartAtChest(out Character box, out AIAgent agent);
        match.Step(Second);
        Hero(match, 0).CurrHP = Hero(match, 0).MaxHP * VFixedPoint.Create(health);
        Assert.Equal(goes, Enumerable.Range(0, 5).All(_ => VInt3.Distance(agent.GetPatrolPos(), box.Position) < VFixedPoint.Create(5)));
    }

    /// <summary>Whoever fights cannot pick anything up. A hero who went on firing at a chest trod on the spot beside the item.</summary>
    [Fact]
    public void AHeroStopsFiringToPickUpAnItem()
    {
        const eItemID bandage = (eItemID)30006;
        using Match match = StartAtChest(out Character box, out _);
        match.Step(4 * Second);
        Assert.False(Hero(match, 0).IsOutOfBattle);
        Item item = match.Engine.ItemMgr.CreateItem(bandage, Hero(match, 0).Position + VInt3.right * 2)!;
        for (int i = 0; i < 15 * Second && item.Alive; i++)
        {
            box.CurrHP = box.MaxHP;
            // The hero might choose an item far away.
            match.Engine.ItemMgr.GetItemList().Where(other => other != item).ToList().ForEach(static other => other.Die());
            match.Step();
        }
        Assert.False(item.Alive);
    }

    /// <summary>A hero would wait for ever for an item that it has just used up.</summary>
    [Fact]
    public void AHeroWithoutBandagesDoesNotWaitForOne()
    {
        using Match match = StartAtChest(out _, out AIAgent agent);
        Assert.Equal(TreeStatus.Failure, ((AISurvivalAgent)agent).UseItemFor(AISurvivalAgent.UseItemPurpose.Injure));
    }

    /// <summary>A bandage, a milkshake and a robot that repairs, but no banana peel.</summary>
    [Theory]
    [InlineData(30006, true), InlineData(30040, true), InlineData(30037, true), InlineData(30018, false)]
    public void AHurtHeroKnowsWhatHeals(int item, bool heals)
    {
        using Match match = StartAtChest(out _, out AIAgent agent);
        Hero(match, 0).GetBag()!.AddItem(match.Engine.ItemMgr.CreateItem((eItemID)item, Hero(match, 0).Position)!);
        Assert.Equal(heals, ((AISurvivalAgent)agent).IsHaveItemFor(AISurvivalAgent.UseItemPurpose.Injure));
    }

    /// <summary>Starts a survival match in which the computer plays the first hero, who stands beside a chest.</summary>
    static Match StartAtChest(out Character box, out AIAgent agent)
    {
        const int chest = 10069;
        var match = new Match();
        match.Setup.Mode = LevelMode.Survival;
        match.OnMap(Quarters).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2).Start().Step();
        Hero(match, 0).SetPosition(MapOf.At(20, 5));
        box = match.Engine.CharacterMgr.Spawn(chest, 0, CharacterType.Monster, MapOf.At(20, 8), VInt3.forward, false)!;
        Hand(match, 0, isComputer: true);
        agent = match.Engine.AIMgr.GetAgent(Hero(match, 0).CharacterIndex)!;
        return match;
    }

    /// <summary>
    /// The rows hold: a map and its mode, the switch in row 12 of the AI constants, and whether a losing computer hero gets a buff as help. It keeps the buff
    /// until it dies, and gets it again in its next life. A player who takes the hero over plays without it.
    /// </summary>
    [Theory]
    [InlineData(Crossing, LevelMode.Team, 0, false)]
    [InlineData(Crossing, LevelMode.Team, 1, true)]
    [InlineData(3, LevelMode.IO, 1, true)]
    [InlineData(4, LevelMode.OverThrowBattle, 1, true)]
    public void AComputerHeroWhoIsBehindIsHelped(int map, LevelMode mode, int isOn, bool isHelped)
    {
        const int switchRow = 12, help = 30411;
        using Match match = new Match().OnMap(map).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2);
        match.Setup.Mode = mode;
        TableAIConstantScriptable.Get()!.GetData(switchRow)!.Value = VFixedPoint.Create(isOn);
        TableAIVariableDiff_CaptureScriptable.Use(new TableAIVariableDiff_Capture { DeltaScore = 0, BuffID1 = help });
        TableAIVariableDiff_IOScriptable.Use(new TableAIVariableDiff_IO { Rank = 1, BuffID = help });
        TableAIVariableDiff_3pScriptable.Use(new TableAIVariableDiff_3p { Rank = 1, BuffID = help });
        match.Start().Step();
        Hand(match, 0, isComputer: true);
        for (int life = 0; life < 2; life++)
        {
            match.Step(6 * Second);
            for (int frame = 0; frame < 4 * Second; frame++)
            {
                match.Step();
                Assert.Equal(isHelped, Hero(match, 0).FindBuff(help) is not null);
            }
            Hero(match, 0).TakeDamage(new Damage { Amount = VFixedPoint.Create(99999) });
            while (!Hero(match, 0).Alive) match.Step();
        }
        match.Step(6 * Second);
        Hand(match, 0, isComputer: false);
        Assert.All(new[] { 0, 1 }, player => Assert.Null(Hero(match, player).FindBuff(help)));
    }

    /// <summary>
    /// The rows hold: the machine, the map, x and z of start and goal, and the seconds that the way may take. The shortest way leads
    /// over each machine, and into the vault through its door. Belts run from left to right.
    /// </summary>
    [Theory]
    [InlineData("door", Fair, -5, 9, -5, 16, 6)]
    [InlineData("with the belt", Fair, -19, 12, -11, 12, 2)]
    [InlineData("against the belt", Fair, -11, 12, -19, 12, 6)]
    [InlineData("gate", Fair, 15, 9, 15, 18, 4)]
    [InlineData("spring", Fair, -25, 8, -25, 16, 5)]
    [InlineData("vault", Quarters, -30, -15, -35, -25, 8)]
    [InlineData("out of the vault", Quarters, -35, -25, -30, -15, 8)]
    public void ComputerHeroesFindAWayPastEveryMachine(string machine, int map, int fromX, int fromZ, int toX, int toZ, int seconds)
    {
        using Match match = new Match().OnMap(map).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2);
        match.Setup.Mode = ProcessDebugLevel.ModeOf(map);
        match.Start().Step(4 * Second);
        Hero(match, 0).SetPosition(MapOf.At(fromX, fromZ));
        var way = new NavmeshPath(null);
        way.SetCharOwner(Hero(match, 0));
        way.SetDestination(MapOf.At(toX, toZ));
        way.OnStart();
        int frames = 0;
        for (; way.OnUpdate() == TreeStatus.Running && frames <= seconds * Second; frames++)
        {
            match.Do(new PlayerOper { MovementOper = way.MoveOper });
            match.Step();
        }
        Assert.True(frames <= seconds * Second, $"{machine}: at {Hero(match, 0).Position}");
    }

    /// <summary>
    /// The computer hero's team-mate stands nearer to the gun's switch, but its player does nothing. An enemy beside the switch draws the computer hero into a
    /// fight.
    /// </summary>
    [Fact]
    public void AComputerHeroStaysAtTheSwitchOfTheGunUntilItIsTaken()
    {
        using Match match = new Match().OnMap(5).Add(hero: 1, camp: 1).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2);
        match.Start().Step();
        int opened = 0, taken = 0;
        BattleEvents.TurretEnterNeutral.Register(() => opened = match.Engine.Ticks);
        BattleEvents.TurretEnterOccuped.Register(_ => taken = match.Engine.Ticks);
        while (opened == 0) match.Step();
        Hero(match, 0).SetPosition(MapOf.At(0, -20));
        Hero(match, 1).SetPosition(MapOf.At(1, -13));
        Hero(match, 2).SetPosition(MapOf.At(-1, -13));
        Hand(match, 0, isComputer: true);
        for (int i = 0; i < 10 * Second && taken == 0; i++)
        {
            match.Step();
            Hero(match, 2).CurrHP = Hero(match, 2).MaxHP;
        }
        Assert.NotEqual(0, taken);
    }

    /// <summary>
    /// An enemy drives a hurt hero out of the next safe circle while the circle shrinks. A hero who stopped at the edge on its way back would run to and fro
    /// there until the storm had killed it.
    /// </summary>
    [Fact]
    public void AHurtComputerHeroGetsAwayFromTheStorm()
    {
        using Match match = new Match().OnMap(Quarters).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2);
        match.Setup.Mode = LevelMode.Survival;
        match.Start().Step(12 * Second);
        SurvivalCircle circle = MapDataHolder.Instance!.GetMapEvent<SurvivalCircle>(DravGame.EventType.SurvivalCircle)!;
        circle.ResetStartTime(12 - circle.Infos[0].HoldTime - circle.Infos[0].ReduceTime * 0.55f);
        match.Step();
        (VInt3 centre, VFixedPoint radius) = (circle.NextCentre, circle.NextRadius);
        (Character hero, Character enemy) = (Hero(match, 0), Hero(match, 1));
        hero.SetPosition(BlockSmarter.GetWalkablePosNearby(centre + VInt3.right * (radius - VFixedPoint.Create(3))));
        enemy.SetPosition(BlockSmarter.GetWalkablePosNearby(centre + VInt3.right * (radius - VFixedPoint.Create(8))));
        Hand(match, 0, isComputer: true);
        int seconds = 0;
        for (; seconds < 10 && !FMath.IsPointInCircle(hero.Position, centre, radius - VFixedPoint.Create(12)); seconds++)
        {
            (hero.CurrHP, enemy.CurrHP) = (hero.MaxHP / 2, enemy.MaxHP);
            hero.TakeDamage(new Damage { Caster = enemy, Amount = VFixedPoint.One });
            match.Step(Second);
        }
        Assert.InRange(seconds, 1, 9);
    }

    [Fact]
    public void ComputerHeroesHelpFallenTeamMatesUpUnderFire()
    {
        using Match match = new Match().OnMap(8).Add(hero: 1, camp: 1).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2);
        (match.Setup.Mode, match.Setup.OnlyOnePlayerPerCamp) = (LevelMode.Survival, false);
        match.Start().Step(12 * Second);
        Character fallen = Hero(match, 1);
        Hero(match, 0).SetPosition(MapOf.At(-20, 8));
        fallen.SetPosition(MapOf.At(-20, 20));
        Hero(match, 2).SetPosition(MapOf.At(-20, 14));
        match.Step(2);
        fallen.TakeDamage(new Damage { Caster = Hero(match, 2), Amount = VFixedPoint.Create(99999) });
        match.Step();
        Assert.True(fallen.IsDying);
        Hand(match, 0, isComputer: true);
        for (int i = 0; i < 12; i++)
        {
            match.Step(Second);
            Hero(match, 0).TakeDamage(new Damage { Caster = Hero(match, 2), Amount = VFixedPoint.One });
        }
        Assert.Equal((true, false), (fallen.Alive, fallen.IsDying));
    }

    /// <summary>A hero in a fixed stance cannot walk: a computer that did not end the stance would stand still for the rest of the match.</summary>
    [Theory]
    [InlineData(Crossing, "TeamBattleHeroAI")]
    [InlineData(Quarters, "SurvivalAI")]
    public void AComputerHeroInAFixedStanceGetsUpToWalk(int map, string mind)
    {
        const int bastion = 14, stance = 72;
        using Match match = new Match().OnMap(map).Add(bastion, camp: 1).Add(hero: 1, camp: 2);
        Assert.Equal(mind, TableMapScriptable.Get()!.GetData(map)!.AIString);
        match.Setup.Mode = ProcessDebugLevel.ModeOf(map);
        // In survival matches, heroes have no weapon in the first seconds.
        match.Start().Step(12 * Second);
        Character hero = Hero(match, 0);
        hero.SetPosition(MapOf.At(-20, 8));
        match.Step(2);
        match.Engine.BuffMgr.AddBuff(null, hero, stance, 0, false);
        Hand(match, 0, isComputer: true);
        match.Step(4 * Second);
        Assert.False(hero.Info.IsFortState);
        Assert.NotEqual(VFixedPoint.Zero, WayOf(match, Second));
    }

    /// <summary>
    /// A planted hero can only turn within a cone. It waits for an enemy behind its back who can walk, but another planted hero would never come into the cone.
    /// </summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void PlantedHeroesDoNotWaitForEachOther(bool isEnemyPlanted, bool waits)
    {
        using Match match = new Match().Add(hero: 14, camp: 1).Add(hero: 14, camp: 2).Start();
        Character hero = Hero(match, 0), enemy = Hero(match, 1);
        enemy.SetPosition(hero.Position - VInt3.forward * 5);
        match.Step(2);
        Plant(hero, VInt3.forward);
        if (isEnemyPlanted) Plant(enemy, -VInt3.forward);
        Assert.Equal(waits, AttackReach.CanHit(hero, enemy));

        static void Plant(Character hero, VInt3 direction) => hero.LockCharacterDirection(Character.MainSkillSlot, direction, FMath.Pi / 2);
    }

    /// <summary>The rows hold: what the hero does, its id, the distance of its enemy, and the distance that the two must reach at least.</summary>
    [Theory]
    [InlineData("takes the long weapon", 25, 14, 14)]
    [InlineData("keeps the short one", 25, 6, 6)]
    [InlineData("digs in", 14, 8, 8)]
    [InlineData("leaps away", 22, 2, 6)]
    public void ComputerHeroesUseASkillWhereItHelps(string what, int hero, int distance, int atLeast)
    {
        using Match match = new Match().OnMap(Crossing).Add(hero, camp: 1).Add(hero: 4, camp: 2);
        match.Start().Step();
        Character one = Hero(match, 0), other = Hero(match, 1);
        one.SetPosition(MapOf.At(0, -distance / 2));
        other.SetPosition(MapOf.At(0, distance - distance / 2));
        Hand(match, 0, isComputer: true);
        float farthest = 0;
        for (int frame = 0; frame < 4 * Second; frame++)
        {
            match.Step();
            other.CurrHP = other.MaxHP;
            farthest = Math.Max(farthest, VInt3.Distance(one.Position, other.Position).ToFloat);
        }
        Assert.True(farthest >= atLeast, $"{what}: {farthest}");
        int weapon = one.GetSkillBySlot(1)!.SkillID;
        Assert.Equal((what is "digs in", what is "takes the long weapon"), (one.Info.IsFortState, weapon == 2521));
        // A planted hero can only turn within a cone, so it has to plant itself towards its enemy.
        VInt3 way = other.Position - one.Position;
        Assert.Equal(way, one.CorrectJoystickDir(way, Character.MainSkillSlot));
    }

    /// <summary>The Tinker's magnifying glass needs a free way, which a deck's edge blocks. The attempt costs nothing, so it could go on for ever.</summary>
    [Fact]
    public void AComputerHeroShootsWhereItsSkillWouldBeRefused()
    {
        const int glass = 709;
        using Match match = new Match().OnMap(Crossing).Add(hero: 7, camp: 1).Add(hero: 4, camp: 2);
        match.Start().Step();
        SolidBox.Put(new Vec3(0, 0.6f, 4), new Vec3(3, 1.2f, 3));
        Hero(match, 0).SetPosition(MapOf.At(0, -4));
        Hero(match, 1).SetPosition(MapOf.At(0, 4, 1.2f));
        Hero(match, 0).Info.Energy = VFixedPoint.Create(100);
        Hand(match, 0, isComputer: true);
        var casts = new List<int>();
        BattleEvents.CharacterCastPositiveSkill.Register(skill => casts.Add(skill.SkillID));
        match.Step(5 * Second);
        Assert.DoesNotContain(glass, casts);
        Assert.Contains(Hero(match, 0).GetSkillBySlot(Character.MainSkillSlot)!.SkillID, casts);
    }

    /// <summary>The Furnace's flight is not aimed. It used to go in the direction in which the hero happened to walk.</summary>
    [Fact]
    public void AFurnaceFliesUpToItsEnemy()
    {
        const int flight = 503;
        using Match match = new Match().OnMap(Crossing).Add(hero: 5, camp: 1).Add(hero: 4, camp: 2);
        match.Start().Step(12 * Second);
        Character one = Hero(match, 0), other = Hero(match, 1);
        one.SetPosition(MapOf.At(0, -4));
        other.SetPosition(MapOf.At(0, 4));
        match.Step(2);
        Hand(match, 0, isComputer: true);
        for (int frame = 0; frame < 6 * Second && one.CurrentSkill?.SkillID != flight; frame++) match.Step();
        VFixedPoint before = Distance();
        match.Step(12);
        Assert.True(before - Distance() > VFixedPoint.Two);

        VFixedPoint Distance() => (other.Position - one.Position).SetV3Y(VFixedPoint.Zero).magnitude;
    }

    [Fact]
    public void ABoxersThirdPunchGoesToTheEnemy()
    {
        const int straight = 1041;
        using Match match = new Match().OnMap(Crossing).Add(hero: 10, camp: 1).Add(hero: 4, camp: 2);
        match.Start().Step();
        Hero(match, 0).SetPosition(MapOf.At(0, 0));
        Hero(match, 1).SetPosition(MapOf.At(0, 2));
        Hand(match, 0, isComputer: true);
        int punches = 0, hits = 0;
        BattleEvents.CharacterCastPositiveSkill.Register(skill => punches += skill.SkillID == straight ? 1 : 0);
        BattleEvents.CharacterSkillTakeEffectOnTarget.Register((skill, _) => hits += skill.SkillID == straight ? 1 : 0);
        for (int frame = 0; frame < 20 * Second; frame++)
        {
            match.Step();
            Hero(match, 1).CurrHP = Hero(match, 1).MaxHP;
        }
        Assert.InRange(hits, Math.Max(3, punches * 3 / 4), punches);
    }

    /// <summary>The Shade blinks to its enemy and can go back. It used to do so at once, before it had struck.</summary>
    [Fact]
    public void AShadeStaysWhereItHasBlinked()
    {
        const int there = 2603, back = 2604;
        using Match match = new Match().OnMap(Crossing).Add(hero: 26, camp: 1).Add(hero: 4, camp: 2);
        match.Start().Step();
        Character shade = Hero(match, 0);
        shade.SetPosition(MapOf.At(0, -3));
        Hero(match, 1).SetPosition(MapOf.At(0, 3));
        Hand(match, 0, isComputer: true);
        int left = 0, shortest = int.MaxValue;
        BattleEvents.CharacterCastPositiveSkill.Register(skill =>
        {
            if (skill.SkillID == there) left = match.Engine.Ticks;
            else if (skill.SkillID == back) shortest = Math.Min(shortest, match.Engine.Ticks - left);
        });
        for (int frame = 0; frame < 30 * Second; frame++)
        {
            match.Step();
            shade.CurrHP = shade.MaxHP / 2;
        }
        Assert.True(left > 0);
        Assert.InRange(shortest, Second, int.MaxValue);
    }

    /// <summary>Computer heroes change their weapon only against heroes. This one holds the short one of two, and the monster stands beyond its reach.</summary>
    [Fact]
    public void AComputerHeroGoesNearEnoughToAMonster()
    {
        const int growth = 3, weevil = 10012;
        using Match match = new Match().OnMap(growth).Add(hero: 25, camp: 1).Add(hero: 1, camp: 2);
        match.Setup.Mode = LevelMode.IO;
        match.Start().Step();
        Hero(match, 0).SetPosition(MapOf.At(0, -20));
        match.Step(2);
        Character monster = match.Engine.CharacterMgr.Spawn(weevil, 0, CharacterType.Monster, MapOf.At(0, -7), VInt3.forward, false)!;
        monster.CurrHP = VFixedPoint.One;
        Hand(match, 0, isComputer: true);
        match.Step(12 * Second);
        Assert.False(monster.Alive);
    }

    /// <summary>The talent Long bow (buff 607200) replaces the bow, perhaps while its hero draws it.</summary>
    [Fact]
    public void ABowyerWithANewBowGoesOnShooting()
    {
        const int growth = 3, weevil = 10012;
        using Match match = new Match().OnMap(growth).Add(hero: 6, camp: 1).Add(hero: 1, camp: 2);
        match.Setup.Mode = LevelMode.IO;
        match.Start().Step();
        Character bowyer = Hero(match, 0);
        bowyer.SetPosition(MapOf.At(0, -20));
        match.Step(2);
        Character monster = match.Engine.CharacterMgr.Spawn(weevil, 0, CharacterType.Monster, MapOf.At(0, -12), VInt3.forward, false)!;
        Hand(match, 0, isComputer: true);
        for (int frame = 0; frame < 5 * Second && bowyer.SkilAimTimeRatio < 0.3f; frame++) match.Step();
        match.Engine.BuffMgr.AddBuff(bowyer, bowyer, 607200, 0, false);
        match.Step(2 * Second);
        Assert.False(monster.Alive);
    }

    static VFixedPoint WayOf(Match match, int frames)
    {
        VInt3 before = Hero(match, 0).Position;
        match.Step(frames);
        return VInt3.Distance(before, Hero(match, 0).Position);
    }

    static Match StartTeams(bool withScene) => Start(withScene, 1, 4, 19);

    static Match Start(bool withScene, params int[] heroes)
    {
        var match = new Match().OnMap(Crossing);
        for (int camp = 1; camp <= 2; camp++) Array.ForEach(heroes, hero => match.Add(hero, camp));
        match.Start(withScene: withScene).Step();
        return match;
    }

    static void Hand(Match match, int player, bool isComputer)
    {
        match.Command(player, FrameOpCode.LoginOrLogout, Level, isComputer ? (byte)0 : (byte)1);
        match.Step();
    }

    static Character Hero(Match match, int player) => match.Engine.GetPlayerCharacter(player)!;
}
