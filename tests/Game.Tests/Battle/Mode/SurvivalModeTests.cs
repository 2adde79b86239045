using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle.Mode;

/// <summary>Survival matches on a shipped map, in frames of an eighth of a second.</summary>
public sealed class SurvivalModeTests : IDisposable
{
    const int Storm = 25, Burning = 216;

    readonly Match match = new Match().OnMap(7);

    public SurvivalModeTests() => (match.Setup.FrameInterval, match.Setup.Mode) = (125, LevelMode.Survival);

    SurvivalMode Mode => (SurvivalMode)match.Engine.MapScript;
    SurvivalCircle Circle => Event<SurvivalCircle>(EventType.SurvivalCircle);

    public void Dispose() => match.Dispose();

    [Theory]
    [InlineData(1), InlineData(5), InlineData(60), InlineData(89)]
    public void EachSurvivalCircleLiesInTheOneBefore(int seed)
    {
        match.Setup.RandomSeed = seed;
        Play(1, 2);
        // Seconds of the match at which the safe circle does not shrink, one for each stage.
        (VInt3 Centre, VFixedPoint Radius)[] circles = [.. new[] { 30, 190, 230, 255, 290 }.Select(second =>
        {
            Circle.GetCircleInfoTime(VFixedPoint.Create(second), out VInt3 centre, out VFixedPoint radius);
            return (centre, radius);
        })];
        Assert.Equal([50, 34, 22, 12, 6], circles.Select(circle => circle.Radius.ToFloat));
        for (int i = 1; i < circles.Length; i++)
        {
            Assert.InRange(Distance(circles[i], circles[i - 1]), 0, (circles[i - 1].Radius - circles[i].Radius).ToFloat + 0.05f);
            Assert.InRange(Distance(circles[i], circles[0]), 0, (circles[0].Radius - circles[i].Radius).ToFloat + 0.05f);
        }

        static float Distance((VInt3 Centre, VFixedPoint) a, (VInt3 Centre, VFixedPoint) b) => VInt3.Distance(a.Centre, b.Centre).ToFloat;
    }

    /// <summary>The centre of the inner circle is exactly as far away as the outer one leaves room.</summary>
    [Fact]
    public void ACircleFitsWhereThereIsJustRoom()
    {
        Play(1, 2);
        VInt3 inner = MapOf.At(12, 16);
        for (int i = 0; i < 10; i++)
        {
            VInt3 centre = Circle.GetRandomInIntersectCircle(inner, VFixedPoint.Create(12), VInt3.zero, VFixedPoint.Create(20));
            Assert.InRange(VInt3.Distance(centre, inner).ToFloat, 0, 12.05f);
            Assert.InRange(VInt3.Distance(centre, VInt3.zero).ToFloat, 0, 20.05f);
        }
    }

    [Theory]
    [InlineData(141, 0, 0, 1), InlineData(142, 0, 1, 40), InlineData(181, 0, 1, 1), InlineData(182, 1, 0, 24), InlineData(500, 4, 0, 0)]
    public void TheCircleHoldsAndShrinksInTurn(int second, int stage, int subStage, int left)
    {
        Play(1, 2);
        Circle.CheckCurrentStage(VFixedPoint.Create(second), out int nowStage, out int nowSubStage, out _, out VFixedPoint nowLeft, out VFixedPoint shrunk);
        Assert.Equal((stage, subStage, VFixedPoint.Create(left)), (nowStage, nowSubStage, nowLeft));
        Assert.Equal(subStage == 0 ? 0 : 1 - left / 40f, shrunk.ToFloat, 0.01f);
    }

    /// <summary>A sneak attack brings a second hit shortly after the first.</summary>
    [Fact]
    public void AnUnseenAttackerHurtsMore()
    {
        Play(1, 2);
        Put(0, 20, 5);
        Put(1, 20, 6);
        Seconds(24);
        VFixedPoint[] lost = [.. new[] { VFixedPoint.Create(12), VFixedPoint.Zero }.Select(sight =>
        {
            Hero(1).Info[CharacterPropertyType.VRange] = sight;
            Seconds(11);
            VFixedPoint health = Hero(1).CurrHP;
            Hero(1).TakeDamage(new Damage { Caster = Hero(0), Amount = VFixedPoint.Create(10) });
            Seconds(0.5f);
            return health - Hero(1).CurrHP;
        })];
        Assert.True(lost[0] < VFixedPoint.Create(15) && lost[1] > VFixedPoint.Create(50), string.Join(" and ", lost));
    }

    /// <summary>In the last round the player's hero is dead. A team-mate still sees the enemy, who sees nobody.</summary>
    [Fact]
    public void ASignHangsOverAnEnemyWhoCanBeSneakedUpTo()
    {
        match.Add(1, 1).Add(1, 2).Add(1, 1).Start(withScene: true);
        Put(0, 20, 5);
        Put(1, 20, 6);
        Put(2, 20, 7);
        bool[] shown = [.. new[] { 12, 0, 12, 0, 0 }.Select((sight, round) =>
        {
            Hero(1).Info[CharacterPropertyType.VRange] = VFixedPoint.Create(sight);
            if (round == 4) Hero(0).Die(null, null, Character.DieType.normal);
            for (int i = 0; i < 6 * 8; i++)
            {
                match.Step();
                match.Run.Frames(2, 0.06f);
            }
            return CmtMgr.GetRoot().AllBelow<ListedCue>().Exists(static cue => cue.Info.ID == GameConst.CmtSneakable && cue.Object.Active);
        })];
        Assert.Equal([false, true, false, true, false], shown);
    }

    [Fact]
    public void TheStormAndTheFireHurt()
    {
        Play(1, 2, 3);
        Put(0, 23.5f, 46.5f);
        Put(1, 22, 44);
        Put(2, 5, 10);
        Seconds(39);
        Assert.Equal((false, 1f), (Has(0, Storm), Hero(0).HpPercent.ToFloat));
        Seconds(3);
        Assert.Equal((true, false), (Has(0, Storm), Has(1, Storm)));
        Assert.True(Hero(0).HpPercent < VFixedPoint.One);
        Put(0, 20, 5);
        Seconds(0.25f);
        Assert.False(Has(0, Storm));

        GodFire fire = Event<GodFire>(EventType.GodFire);
        while (fire.GetState() is not GodFire.State.Moving) Seconds(0.125f);
        Hero(2).SetPosition(fire.Centre);
        Hero(1).SetPosition(fire.Centre + VInt3.right * 6);
        Seconds(0.25f);
        Assert.Equal((true, false), (Has(2, Burning), Has(1, Burning)));
        while (fire.GetState() is GodFire.State.Moving) Seconds(0.125f);
        Assert.False(Has(2, Burning));
    }

    [Fact]
    public void FireBelowWallTopsIsShownOnTheGround()
    {
        SolidBox.Put(new Vec3(0, 3, 0), new Vec3(96, 0.5f, 96));
        Play(1, 2);
        Put(0, 20, 5);
        Put(1, -20, -5);
        GodFire fire = Event<GodFire>(EventType.GodFire);
        while (fire.GetState() is not GodFire.State.Moving) Seconds(0.125f);
        Seconds(0.125f);
        Assert.Equal(3.55f, fire.Centre.y.ToFloat, 0.01f);
        Assert.InRange(fire.AttackRoot!.Position.Y, 0, 1.6f);
    }

    [Fact]
    public void FireIsShownOnTheHillsThatItCrosses()
    {
        Play(1, 2);
        GodFire fire = Event<GodFire>(EventType.GodFire);
        while (fire.GetState() is not GodFire.State.Sleep) Seconds(0.125f);
        fire.StartGodFire(MapOf.At(13, 20), VInt3.forward, 0);
        var heights = new List<float>();
        while (fire.Centre.z < VFixedPoint.Create(31))
        {
            Seconds(0.125f);
            heights.Add(fire.AttackRoot!.Position.Y);
        }
        Assert.InRange(heights[30], 0, 0.5f);
        Assert.InRange(heights[^1], 1.25f, 1.6f);
    }

    /// <summary>The rows hold: the second of the match at which a chest lands. At last the circle contains none of the map's landing places.</summary>
    [Theory]
    [InlineData(190), InlineData(290)]
    public void AChestLandsInTheSafeCircle(int second)
    {
        Play(1, 2);
        SurvivalMonsterGenerator chests = MapDataHolder.Instance!.MonsterGenerators.OfType<SurvivalMonsterGenerator>().Single();
        chests.CalculteSpawnPos(match.Engine, VFixedPoint.Create(second));
        Circle.GetCircleInfoTime(VFixedPoint.Create(second), out VInt3 centre, out VFixedPoint radius);
        Assert.InRange((chests.SpawnPos.XZSqrDistance(centre) / radius).ToFloat, 0, radius.ToFloat + 1);
    }

    [Fact]
    public void AChestFallsAndLeavesWhatItHolds()
    {
        Play(1, 2);
        Put(0, 20, 5);
        Put(1, -20, -5);
        Seconds(86);
        Character chest = Assert.Single(MapDataHolder.Instance!.MonsterGenerators.OfType<SurvivalMonsterGenerator>().Single().MonsterList);
        int before = Near();
        chest.Die(Hero(0), null, Character.DieType.normal);
        Seconds(1);
        Assert.InRange(Near() - before, 3, 4);

        int Near() => match.Engine.ItemMgr.GetItemList().Count(item => VInt3.Distance(item.Pos, chest.Position) < VFixedPoint.Create(4));
    }

    /// <summary>The hero stays ten seconds too long in the hall, which lies far outside the circle.</summary>
    [Fact]
    public void AHeroWhoStaysInTheHallLongLeavesItHealthy()
    {
        Play(1, 2);
        Put(0, 42.75f, 42.75f);
        Put(1, 20, 5);
        Seconds(39);
        Assert.Equal((false, 1f), (Has(0, Storm), Hero(0).HpPercent.ToFloat));
        Seconds(11);
        Assert.InRange(Hero(0).HpPercent.ToFloat, 0.65f, 0.9f);
    }

    /// <summary>
    /// The rows hold: the type of the killer (null: none), x and z of the fallen player, the reason of the defeat and its text. A summon whose owner has
    /// fallen has no name to tell. Names never act as markup. Heroes who fall later do not change the reason.
    /// </summary>
    [Theory]
    [InlineData(CharacterType.Player, 20, 5, ResultReason.TakenOut, "<\u200Bb>Ada took you out")]
    [InlineData(CharacterType.Summon, 20, 5, ResultReason.NotHelpedUp, "Nobody helped you up in time")]
    [InlineData(null, 42.75f, 42.75f, ResultReason.StayedInHall, "You stayed in the hall too long")]
    public void AFallenPlayerReadsTheReason(CharacterType? killer, float x, float z, ResultReason reason, string text)
    {
        Play(1, 2, 1);
        Hero(1).CharacterName = "<b>Ada";
        Put(0, x, z);
        if (killer is { } type) Hero(1).Type = type;
        Hero(0).Die(killer is null ? null : Hero(1), null, Character.DieType.fall);
        Hero(2).Die(null, null, Character.DieType.fall);
        match.Step();
        Assert.Equal((true, reason, text), (match.Engine.IsDecided, Mode.Reason, SettlementSystem.ReasonOf(Mode)));
    }

    [Fact]
    public void AFallenPlayerWhoseLastTeamMateFallsReadsThatTheTeamWasDown()
    {
        Play(1, 2, 1);
        Put(0, 20, 5);
        Hero(0).Die(null, null, Character.DieType.normal);
        Seconds(1);
        Assert.True(Hero(0).IsDying);
        Hero(2).Die(Hero(1), null, Character.DieType.normal);
        Seconds(1);
        Assert.Equal((true, ResultReason.TeamDown), (match.Engine.IsDecided, Mode.Reason));
    }

    /// <summary>Each start counts as a revival, and a revival for which the table has no row would never end.</summary>
    [Fact]
    public void HelpThatWasBrokenOffOftenStillSucceeds()
    {
        const int second = 8, helper = 1;
        Play(1, 1, 2);
        Character fallen = Heroes.Of(match, 0);
        fallen.Die(null, null, Character.DieType.normal);
        for (int i = 0; i < 5; i++)
        {
            match.Command(helper, FrameCommands.StopReviveTeamPlayer());
            match.Step();
            match.Command(helper, FrameCommands.ReviveTeamPlayer(0));
            match.Step();
        }
        match.Step(6 * second);
        Assert.Equal((true, false), (fallen.Alive, fallen.IsDying));
    }

    /// <summary>The player walks to the other side of the town.</summary>
    [Fact]
    public void ComputerHeroesStayWithThePlayerOfTheirTeam()
    {
        Play(1, 1, 2);
        BtAIManager.Instance.DealAICharacter(Hero(1), true, AIType.HangUpAI, 2);
        Put(0, 12, 41);
        Put(1, 12, 40);
        Put(2, -30, -30);
        Seconds(2);
        Put(0, 20, 5);
        Seconds(20);
        Assert.InRange(VInt3.Distance(Hero(0).Position, Hero(1).Position).ToFloat, 0, 20);
    }

    /// <summary>A hero who went for an item far away would turn back to the leader on the way, again and again.</summary>
    [Fact]
    public void ComputerHeroesWantNoItemFarFromTheirLeader()
    {
        Play(1, 1, 2);
        BtAIManager.Instance.DealAICharacter(Hero(1), true, AIType.HangUpAI, 2);
        var agent = (AISurvivalAgent)match.Engine.AIMgr.GetAgent(Hero(1).CharacterIndex)!;
        Put(0, 20, 5);
        Put(1, 20, 6);
        Put(2, -30, -30);
        int found = 0;
        for (int i = 0; i < 20; i++)
        {
            Seconds(1);
            if (agent.IsHaveTargetItem() != TreeStatus.Success) continue;
            Assert.InRange(VInt3.Distance(agent.GetItemPos(), Hero(0).Position).ToFloat, 0, 11);
            found++;
        }
        Assert.True(found > 0);
    }

    /// <summary>
    /// A hero looks for fallen team-mates within 30 units, but the way round a wall may lead farther away at first. Only one who falls much nearer comes first.
    /// </summary>
    [Fact]
    public void AComputerHeroOnTheWayToATeamMateDoesNotTurnBack()
    {
        Play(1, 1, 1, 2);
        BtAIManager.Instance.DealAICharacter(Hero(1), true, AIType.HangUpAI, 2);
        var agent = (AISurvivalAgent)match.Engine.AIMgr.GetAgent(Hero(1).CharacterIndex)!;
        Put(0, 0, 0);
        Hero(0).Die(null, null, Character.DieType.normal);
        Assert.Equal([false, true, true], new[] { 31, 29, 31 }.Select(distance =>
        {
            Put(1, 0, distance);
            return agent.FindFallenMate();
        }));
        Put(2, 0, 28);
        Hero(2).Die(null, null, Character.DieType.normal);
        Assert.True(agent.FindFallenMate());
        Assert.Equal(Hero(2).Position, agent.GetFallenMatePos());
    }

    [Fact]
    public void HeroesOutsideDoNotReachIntoTheHall()
    {
        Play(1, 1);
        Put(1, 20, 5);
        Assert.Equal((false, true), (Mode.CanReach(Hero(1), Hero(0)), Mode.CanReach(Hero(0), Hero(1))));
    }

    /// <summary>The first and the third hero are a team.</summary>
    [Fact]
    public void AGateTakesATeamToOnePlace()
    {
        Play(1, 2, 1);
        foreach (int hero in new[] { 0, 1, 2 }) Put(hero, 46.3f, 46.3f);
        Seconds(6.875f);
        Assert.True(Mode.CheckPosInGentleSquare(Hero(0).Position.vec3));
        Seconds(0.5f);
        Assert.False(Mode.CheckPosInGentleSquare(Hero(0).Position.vec3));
        Assert.True(Hero(0).Position.IsEqualXZ(Hero(2).Position));
        Assert.False(Hero(0).Position.IsEqualXZ(Hero(1).Position));
    }

    [Fact]
    public void NobodyStartsInAGateOfTheHall()
    {
        Play(1, 2);
        foreach (VInt3 place in MapDataHolder.Instance!.HeroSpwanVIntPoints)
        {
            Hero(0).SetPosition(place);
            match.Step(2);
            Assert.All(World.All<SurvivalTransferGateArea>(), gate => Assert.DoesNotContain(Hero(0), gate.CharacterList));
        }
    }

    /// <summary>The second hero is the player, who leaves by a gate that the others of the team would not have chosen. The gate takes two seconds.</summary>
    [Fact]
    public void ATeamFollowsItsPlayerOutOfTheHall()
    {
        Play(1, 1, 2);
        BtAIManager.Instance.DealAICharacter(Hero(0), true, AIType.HangUpAI, 1);
        VInt3 other = Mode.GetTransferGatePos(1), start = Hero(0).Position;
        Seconds(10);
        Assert.True(start.IsEqualXZ(Hero(0).Position));
        if (other.x > VFixedPoint.Create(43)) Put(1, 39.2f, 39.2f);
        else Put(1, 46.3f, 46.3f);
        Seconds(6.5f);
        Assert.False(Mode.CheckPosInGentleSquare(Hero(1).Position.vec3));
        Assert.InRange(VInt3.Distance(Hero(0).Position, Hero(1).Position).ToFloat, 0, 10);
    }

    /// <summary>
    /// The rows hold: the heroes who fall, the winning camp (0: none), and the place of player 0. Each of four heroes is a camp of its own. Digits that
    /// stand together fall in one frame. The player watches each hero who falls.
    /// </summary>
    [Theory]
    [InlineData("1 2 3", 1, 1)]
    [InlineData("1 2 03", 0, 1)]
    [InlineData("1 0", 0, 3)]
    public void TheLastOneStandingWins(string fallen, int winner, int place)
    {
        Play(1, 2, 3, 4);
        foreach (string together in fallen.Split(' '))
        {
            Assert.False(match.Engine.IsDecided);
            foreach (char hero in together)
            {
                BattleEvents.InBattleMainPlayerSwitch.Trigger(hero - '0');
                Hero(hero - '0').Die(null, null, Character.DieType.normal);
            }
            match.Step();
        }
        // Phantoms, which are only names that count as living players, are placed before the fallen player.
        if (winner == 0) place += Mode.GetCheatSruvivalCount();
        Assert.Equal((true, winner, place), (match.Engine.IsDecided, Mode.WinnerCamp, Mode.RankOf(0)));
    }

    [Fact]
    public void PhantomsBearFreeNamesAndAllHaveGoneAtTheEnd()
    {
        Play(1, 2, 3, 4, 5);
        var told = new List<(int Left, string Victim, string? Killer)>();
        BattleEvents.InBattleSurvivalCheatChange.Register((left, victim, killer) => told.Add((left, victim, killer)));
        foreach (int hero in new[] { 0, 1, 2, 3, 4 }) Hero(hero).TurnOnState(CharacterStateType.CannotDamage, VFixedPoint.Create(999));
        int count = Mode.GetCheatSruvivalCount();
        Seconds(241);
        Assert.Equal(Enumerable.Range(0, count).Reverse(), told.Select(static fall => fall.Left));
        Assert.Equal(count, told.Select(static fall => fall.Victim).Distinct().Count());
        Assert.All(told, fall => Assert.True(fall.Killer is null || told.FindIndex(other => other.Victim == fall.Killer) > told.IndexOf(fall)));
    }

    [Theory]
    [InlineData("5 9 7", "9 7"), InlineData("4 4 4", "4 4"), InlineData("", "")]
    public void TheTwoWeightiestTipsAreShown(string priorities, string shown)
    {
        var result = new SurvivalDeathTeachingSearchResult();
        foreach (string priority in priorities.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            result.AddTipByPriority(new TableDeathTeach { Priority = int.Parse(priority) });
        Assert.Equal(shown, string.Join(' ', new[] { result.tip1, result.tip2 }.OfType<TableDeathTeach>().Select(static tip => tip.Priority)));
        Assert.Equal(shown.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length, result.tipCount);
    }

    /// <summary>
    /// The player's camp is 1. The client asks for the results of an enemy camp once all its heroes have fallen, except for players who have left the match.
    /// </summary>
    [Fact]
    public void OtherClientsConfirmTheResultsOfABeatenCamp()
    {
        Play(1, 2, 2, 2, 3, 1);
        var rule = new GameLogicSurvivalAntiCheat();
        rule.OnInit(match.Engine);
        var asked = new List<long>();
        BattleEvents.BattleCrowdVerify.Register(asked.Add);
        match.Engine.GetPlayerInfo(2)!.IsAbort = true;
        foreach (int hero in new[] { 5, 3, 2, 1 })
        {
            Assert.Empty(asked);
            Hero(hero).Die(null, null, Character.DieType.fall);
            rule.OnUpdateLate(VFixedPoint.One);
        }
        Assert.Equal([match.Engine.GetPlayerInfo(3)!.PlayerID, match.Engine.GetPlayerInfo(1)!.PlayerID], asked);
    }

    void Play(params int[] camps)
    {
        foreach (int camp in camps) match.Add(hero: 1, camp);
        match.Start();
    }

    void Seconds(float seconds) => match.Step((int)(seconds * 8));
    Character Hero(int index) => Heroes.Of(match, index);
    void Put(int hero, float x, float z) => Hero(hero).SetPosition(MapOf.At(x, z));
    bool Has(int hero, int buff) => match.Engine.BuffMgr.IsCharacterHasBuff(Hero(hero), buff);
    static T Event<T>(EventType type) where T : BaseMapEvent => MapDataHolder.Instance!.GetMapEvent<T>(type)!;
}
