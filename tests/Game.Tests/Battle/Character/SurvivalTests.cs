using System;
using System.Collections.Generic;
using DravGame;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Battle;

/// <summary>Components that only heroes of survival matches have: the state of being out of battle, and the time between falling and dying.</summary>
public sealed class SurvivalTests : IDisposable
{
    /// <summary>ID of the hero who can plant himself, and the slot of the skill for that.</summary>
    const int Bastion = 14, Plant = 3;

    /// <summary>ID of a short stun whose script lets the hero walk again.</summary>
    const int Tied = 999321;

    static readonly CharacterStateType[] slip =
        [CharacterStateType.ReduceHeight, CharacterStateType.Crippled, CharacterStateType.CannotRotate, CharacterStateType.Disarm];

    readonly Match match = Heroes.Match(LevelMode.Survival, 1, 1, 2);
    readonly List<(BattleEvent Event, object? Who)> told = [];

    public SurvivalTests()
    {
        TableConstantScriptable.Use(new TableConstant { ID = 66, Value = VFixedPoint.Create(2) });
        TableCharacterDyingScriptable.Use(
            new TableCharacterDying { ID = 1, DeadTime = VFixedPoint.Create(10), SaveTime = VFixedPoint.Create(4) },
            new TableCharacterDying { ID = 2, DeadTime = VFixedPoint.Create(5), SaveTime = VFixedPoint.Create(8) });
        match.Start();
    }

    Character Hero => Heroes.Of(match, 0);
    Character Friend => Heroes.Of(match, 1);
    Character Enemy => Heroes.Of(match, 2);

    public void Dispose() => match.Dispose();

    void Seconds(float seconds) => match.Step((int)MathF.Ceiling(seconds / 0.066f));

    static Match WithFriendAndEnemy(int hero)
    {
        var match = new Match();
        match.Setup.Mode = LevelMode.Survival;
        return match.Add(hero, camp: 1).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2).Start();
    }

    static void Hit(Character caster, Character victim, int amount) =>
        victim.TakeDamage(new Damage { Caster = caster, Amount = VFixedPoint.Create(amount) });

    void Listen(params BattleEvent[] events)
    {
        foreach (BattleEvent next in events) BattleEngine.RegisterEvent(next, message => told.Add((next, message.GetParam(0))));
    }

    [Fact]
    public void PeaceComesAfterTheLastHitAndAFightNeedsTwo()
    {
        Seconds(3);
        Listen(BattleEvent.CharacterEnterCombat, BattleEvent.CharacterExitCombat, BattleEvent.CharacterEnterBattle, BattleEvent.CharacterExitBattle);
        Assert.True(Hero.IsOutOfBattle);
        Hit(Enemy, Hero, 1);
        match.Step();
        Assert.False(Hero.IsOutOfBattle || Hero.OutOfBattleCheckComp!.IsBattleWithEnemy);
        Hit(Hero, Enemy, 1);
        match.Step();
        Assert.True(Hero.OutOfBattleCheckComp!.IsBattleWithEnemy && Friend.IsOutOfBattle);
        Seconds(6);
        Assert.Equal(
            [BattleEvent.CharacterExitCombat, BattleEvent.CharacterEnterBattle, BattleEvent.CharacterEnterCombat, BattleEvent.CharacterExitBattle],
            told.FindAll(entry => entry.Who == Hero).ConvertAll(entry => entry.Event));
    }

    /// <summary>A hero who has healed between two fights is not told to heal before a fight.</summary>
    [Fact]
    public void TheHealthAtTheStartOfAFightIsRemembered()
    {
        Hit(Enemy, Hero, 80);
        Seconds(3);
        Hero.CurrHP = Hero.MaxHP;
        Hit(Enemy, Hero, 10);
        match.Step();
        Hit(Enemy, Hero, 95);
        Seconds(3);
        Assert.True(Hero.IsDying);
        Assert.Equal(0.9f, match.Engine.Stats.survivalStats!.HPPercentWhenPlayerEnterLastCombat.ToFloat, 0.01f);
    }

    [Fact]
    public void AFriendHelpsADownedHeroUp()
    {
        // A hero who stands cannot be helped up.
        match.Command(1, FrameCommands.ReviveTeamPlayer(0));
        match.Step();
        Assert.False(Hero.DyingComp!.IsBeReviving);

        const int ownBuff = 30;
        BuffRows.Use([BuffRows.Row(ownBuff, -1)]);
        Hero.Info.PassiveBuffs.Add(ownBuff);
        Hit(Enemy, Hero, 100);
        Seconds(5);
        Assert.Equal((true, true, VFixedPoint.One), (Hero.Alive, Hero.IsDying, Hero.CurrHP));
        Assert.Equal(0.5f, Hero.DyingComp.GetDyingPercent(), 0.02f);

        match.Command(1, FrameCommands.ReviveTeamPlayer(0));
        Seconds(2);
        Assert.Equal(0.5f, Hero.DyingComp.GetRevivingPercent(), 0.02f);
        Assert.Equal(0.5f, Hero.DyingComp.GetDyingPercent(), 0.02f);
        Assert.True(Friend.IsStatsActive(CharacterStateType.Crippled));
        Seconds(2.1f);
        Assert.Equal((false, VFixedPoint.Create(5)), (Hero.IsDying, Hero.CurrHP));
        Assert.NotNull(Hero.FindBuff(ownBuff));
        Assert.False(Friend.IsStatsActive(CharacterStateType.Crippled) || Friend.IsStatsActive(CharacterStateType.Disarm));

        // The second attempt to help the hero up takes longer. The third has no row in the table, so it never succeeds.
        Hit(Enemy, Hero, 100);
        match.Command(1, FrameCommands.ReviveTeamPlayer(0));
        Seconds(4);
        match.Command(1, FrameCommands.StopReviveTeamPlayer());
        match.Command(1, FrameCommands.ReviveTeamPlayer(0));
        Seconds(60);
        Assert.True(Hero.DyingComp.IsBeReviving);
        match.Command(1, FrameCommands.StopReviveTeamPlayer());
        Seconds(5.1f);
        Assert.False(Hero.Alive || Hero.IsDying);

        // A dead hero cannot be helped up any more.
        match.Command(1, FrameCommands.ReviveTeamPlayer(0));
        match.Step();
        Assert.False(Friend.IsRevivingTeamPlayer);
    }

    /// <summary>Help that is done counts even if the helper falls in that frame.</summary>
    [Theory]
    [InlineData(0.9f, false), InlineData(1, true)]
    public void HelpEndsWhenTheHelperFalls(float done, bool isHelped)
    {
        Hit(Enemy, Hero, 100);
        match.Command(1, FrameCommands.ReviveTeamPlayer(0));
        match.Step();
        while (Hero.DyingComp!.GetRevivingPercent() < done) match.Step();
        Friend.Die(null, null, Character.DieType.fall);
        Seconds(2);
        Assert.Equal((isHelped, false), (Hero.Alive, Hero.IsDying));
    }

    [Fact]
    public void AKillCountsForTheOwnerOfASummonThatIsGoneBeforeTheDownedHeroDies()
    {
        Character summon = Enemy.CreateSummon<Summon>(Heroes.Summon, CharacterType.Summon, false)!;
        Hit(summon, Hero, 100);
        summon.Die(null, null, Character.DieType.normal);
        Seconds(11);
        Assert.Equal((false, 1), (Hero.Alive, match.Engine.Stats.GetPlayerStats(2)!.Kill));
    }

    [Fact]
    public void AHeroWhoFallsIntoTheDepthWhileBeingHelpedStaysDead()
    {
        Hit(Enemy, Hero, 100);
        match.Command(1, FrameCommands.ReviveTeamPlayer(0));
        Seconds(1);
        Hero.Die(null, null, Character.DieType.fall);
        Seconds(5);
        Assert.Equal((false, VFixedPoint.One), (Hero.Alive, Hero.CurrHP));
        Assert.False(Friend.IsRevivingTeamPlayer || Friend.IsStatsActive(CharacterStateType.Crippled));
    }

    /// <summary>Bastion cannot be disarmed while he is planted.</summary>
    [Fact]
    public void AHeroWhoGoesDownWhilePlantedStopsFiring()
    {
        const int gun = Character.MainSkillSlot;
        using Match match = WithFriendAndEnemy(Bastion);
        Character hero = Heroes.Of(match, 0);
        match.Press(0, Plant, VInt3.forward);
        match.Step(30);
        match.Use(0, gun, InputType.Down, VInt3.forward);
        match.Step(5);
        Assert.Equal((true, gun), (hero.Info.IsFortState, hero.CurrentSkill?.Slot));

        Hit(Heroes.Of(match, 2), hero, 10000);
        match.Use(0, gun, InputType.Drag, VInt3.forward);
        match.Step(5);
        Assert.Equal((true, null), (hero.IsDying, hero.CurrentSkill));
    }

    /// <summary>A pull disarms, too. When it ends, the hero is still down.</summary>
    [Fact]
    public void AHeroWhoGoesDownWhileBeingPulledStaysDisarmed()
    {
        const int pull = 1099411;
        using Match match = WithFriendAndEnemy(1);
        (Character hero, Character enemy) = (Heroes.Of(match, 0), Heroes.Of(match, 2));
        match.Engine.BuffMgr.AddBuff(enemy, hero, pull, 0, false);
        Hit(enemy, hero, 10000);
        match.Step(15);
        Assert.Equal((true, false, true),
            (hero.IsDying, hero.IsStatsActive(CharacterStateType.WildMove), hero.IsStatsActive(CharacterStateType.Disarm)));
    }

    /// <summary>
    /// A hero who picks up an item or helps a team-mate up can neither walk nor cast. When that ends, stuns that came meanwhile must go on, and a planted hero
    /// must not walk. The rows hold: the hero, and a buff that stuns it.
    /// </summary>
    [Theory]
    [InlineData(1, 4001, false), InlineData(1, 4001, true), InlineData(Bastion, Tied, false), InlineData(Bastion, Tied, true)]
    public void AHeroWhoLetsGoOfAnItemOrATeamMateIsStillHeld(int hero, int stun, bool isHelping)
    {
        const int bandage = 30006;
        using Match match = WithFriendAndEnemy(hero);
        Character held = Heroes.Of(match, 0);
        match.Step(90);
        if (hero == Bastion) match.Press(0, Plant, VInt3.forward);
        match.Step(30);
        Heroes.Of(match, 1).DyingComp!.IsDying = isHelping;
        match.Command(0, isHelping ? FrameCommands.ReviveTeamPlayer(1)
            : FrameCommands.StartPickItem(match.Engine.ItemMgr.CreateItem((eItemID)bandage, held.Position)!.UniqueId));
        match.Step();
        Assert.Equal((isHelping, !isHelping), (held.IsRevivingTeamPlayer, held.IsPickingItem));
        match.Engine.BuffMgr.AddBuff(Heroes.Of(match, 2), held, stun, 0, false);
        match.Command(0, isHelping ? FrameCommands.StopReviveTeamPlayer() : FrameCommands.StopPickItem());
        match.Step(3);
        Assert.True(held.IsStatsActive(CharacterStateType.Crippled) && held is { IsRevivingTeamPlayer: false, IsPickingItem: false });
        match.Step(30);
        Assert.Equal((hero == Bastion, hero == Bastion), (held.Info.IsFortState, held.IsStatsActive(CharacterStateType.Crippled)));
    }

    /// <summary>A hit ends the picking up of an item, but not the push that comes with the hit. The rows hold the buff of the hit; 0 for none.</summary>
    [Theory]
    [InlineData(0), InlineData(4001)]
    public void AHeroWhoIsPushedOffAnItemCannotWalkMeanwhile(int stun)
    {
        const int bandage = 30006;
        using Match match = WithFriendAndEnemy(1);
        (Character hero, Character enemy) = (Heroes.Of(match, 0), Heroes.Of(match, 2));
        match.Step(90);
        VInt3 start = hero.Position;
        match.Command(0, FrameCommands.StartPickItem(match.Engine.ItemMgr.CreateItem((eItemID)bandage, start)!.UniqueId));
        match.Step();
        Assert.True(hero.IsPickingItem);
        if (stun > 0) match.Engine.BuffMgr.AddBuff(enemy, hero, stun, 0, false);
        Hit(enemy, hero, 50);
        hero.Push(VInt3.right * 5, VFixedPoint.Half);
        match.Walk(0, VInt3.forward);
        match.Step(7);
        Vec3 way = (hero.Position - start).vec3;
        Assert.Equal((false, 2.3f, 0), (hero.IsPickingItem, MathF.Round(way.X, 1), MathF.Round(way.Z, 1)));
    }

    /// <summary>A hero takes a health pack by standing at it for a moment. One who is shot there leaves it to others, since it would heal nobody.</summary>
    [Theory]
    [InlineData(null, false), InlineData(Character.DieType.normal, true), InlineData(Character.DieType.fall, true)]
    public void AHeroWhoIsTakenOutLeavesTheHealthPack(Character.DieType? end, bool isLeft)
    {
        const int pack = 9;
        using Match match = new Match().Add(hero: 1, camp: 1).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2);
        match.Setup.Mode = LevelMode.Survival;
        MapOf.Size(20, 20);
        SolidBox.Put(new Vec3(10, -1, 10), new Vec3(20, 2, 20));
        match.Start(new MatchEngine { Rules = new EmptyMapScript() });
        (Character hero, Character enemy) = (Heroes.Of(match, 0), Heroes.Of(match, 2));
        hero.SetPosition(MapOf.At(5, 5));
        match.Step(30);
        hero.CurrHP = hero.MaxHP / 2;
        Item item = match.Engine.ItemMgr.CreateItem((eItemID)pack, hero.Position)!;
        match.Step(3);
        Assert.Equal(Item.ItemHoldStatus.Holding, item.HoldStatus);
        if (end is { } way) hero.Die(enemy, null, way);
        match.Step(15);
        Assert.Equal((isLeft, end != Character.DieType.fall), (item.Alive, hero.Alive));
    }

    /// <summary>The end of a pull must not arm a helper, nor the end of the help a hero who has slipped on a banana peel, which disarms without a buff.</summary>
    [Fact]
    public void AHelperIsDisarmedByWhateverLastsLongest()
    {
        const int pull = 1099411;
        using Match match = WithFriendAndEnemy(1);
        (Character helper, Character enemy) = (Heroes.Of(match, 0), Heroes.Of(match, 2));
        Heroes.Of(match, 1).DyingComp!.IsDying = true;
        match.Command(0, FrameCommands.ReviveTeamPlayer(1));
        match.Step();
        match.Engine.BuffMgr.AddBuff(enemy, helper, pull, 0, false);
        match.Step(15);
        Assert.Equal((true, false, true), Now());
        helper.TurnOnState(CharacterStateType.Disarm, VFixedPoint.One);
        match.Command(0, FrameCommands.StopReviveTeamPlayer());
        match.Step();
        Assert.Equal((false, false, true), Now());
        match.Step(15);
        Assert.Equal((false, false, false), Now());

        (bool, bool, bool) Now() =>
            (helper.IsRevivingTeamPlayer, helper.IsStatsActive(CharacterStateType.WildMove), helper.IsStatsActive(CharacterStateType.Disarm));
    }

    /// <summary>A banana peel keeps its victim down for two seconds, also when a pull or a short stun ends meanwhile.</summary>
    [Theory]
    [InlineData(1099411), InlineData(Tied)]
    public void AHeroWhoHasSlippedStaysDown(int buff)
    {
        using Match match = WithFriendAndEnemy(1);
        Character hero = Heroes.Of(match, 0);
        foreach (CharacterStateType state in slip) hero.TurnOnState(state, VFixedPoint.Create(2));
        match.Engine.BuffMgr.AddBuff(Heroes.Of(match, 2), hero, buff, 0, false);
        match.Step(25);
        Assert.All(slip, state => Assert.True(hero.IsStatsActive(state), state.ToString()));
        match.Step(10);
        Assert.DoesNotContain(slip, hero.IsStatsActive);
    }

    /// <summary>A planted hero can still use his skills when he is stunned, and give up the stance.</summary>
    [Fact]
    public void AStunLastsLongerThanAStance()
    {
        using Match match = WithFriendAndEnemy(Bastion);
        Character hero = Heroes.Of(match, 0);
        match.Press(0, Plant, VInt3.forward);
        match.Step(60);
        match.Engine.BuffMgr.AddBuff(Heroes.Of(match, 2), hero, 4001, 0, false);
        match.Press(0, Plant, VInt3.forward);
        match.Step(6);
        Assert.Equal((false, true), (hero.Info.IsFortState, hero.IsStatsActive(CharacterStateType.Crippled)));
        match.Step(10);
        Assert.False(hero.IsStatsActive(CharacterStateType.Crippled));
    }

    /// <summary>Otherwise the helper could walk away, and the team-mate would get up all the same.</summary>
    [Fact]
    public void AHelperStaysWithTheTeamMateWhenAStanceOrAStunEnds()
    {
        using Match match = WithFriendAndEnemy(Bastion);
        Character helper = Heroes.Of(match, 0);
        match.Press(0, Plant, VInt3.forward);
        match.Step(60);
        Heroes.Of(match, 1).DyingComp!.IsDying = true;
        match.Command(0, FrameCommands.ReviveTeamPlayer(1));
        match.Step();
        match.Press(0, Plant, VInt3.forward);
        match.Step(10);
        Assert.Equal((true, false, true), (helper.IsRevivingTeamPlayer, helper.Info.IsFortState, helper.IsStatsActive(CharacterStateType.Crippled)));
        match.Engine.BuffMgr.AddBuff(Heroes.Of(match, 2), helper, Tied, 0, false);
        match.Step(10);
        Assert.True(helper.IsRevivingTeamPlayer && helper.IsStatsActive(CharacterStateType.Crippled));
        match.Command(0, FrameCommands.StopReviveTeamPlayer());
        match.Step();
        Assert.False(helper.IsStatsActive(CharacterStateType.Crippled));
    }

    /// <summary>A hero who helped two team-mates at once could leave the first one, who would get up all the same.</summary>
    [Fact]
    public void AHeroHelpsOneTeamMateAtATimeAndNoEnemy()
    {
        using Match match = Heroes.Match(LevelMode.Survival, 1, 1, 1, 2).Start();
        foreach (int fallen in new[] { 0, 2 }) Heroes.Of(match, fallen).DyingComp!.IsDying = true;
        match.Command(3, FrameCommands.ReviveTeamPlayer(2));
        match.Command(1, FrameCommands.ReviveTeamPlayer(0));
        match.Command(1, FrameCommands.ReviveTeamPlayer(2));
        match.Step();
        Assert.Equal((true, false), (Heroes.Of(match, 0).DyingComp!.IsBeReviving, Heroes.Of(match, 2).DyingComp!.IsBeReviving));
    }
}
