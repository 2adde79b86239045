using DravGame;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Battle.Skill;

/// <summary>Skills of single heroes, with the rows that the game ships.</summary>
public sealed class HeroSkillTests
{
    /// <summary>A parcel counts as thrown from above once it has fallen far enough, so it must not burst on the head of its victim.</summary>
    [Theory]
    [InlineData(0, 184)]
    [InlineData(2, 258)]
    public void TheBastionsParcelsHurtMoreFromAbove(int height, int damage)
    {
        using Match match = new Match().Add(14, camp: 1).Add(4, camp: 2).Start();
        SolidBox.Put(new Vec3(0, height - 2, -4), new Vec3(10, 4, 10));
        Character enemy = Heroes.Of(match, 1);
        Heroes.Of(match, 0).SetPosition(new VInt3(0, height, 0));
        enemy.SetPosition(new VInt3(0, 0, 6));
        match.Step(3);
        match.Press(0, 2, new VInt3(0, 0, 5));
        match.Step(20);
        Assert.Equal(damage, (enemy.MaxHP - enemy.CurrHP).ToFloat, 1f);
    }

    /// <summary>Skills show their hero to enemies as shots do, unless the skill's row says otherwise. The disguise would end at once.</summary>
    [Fact]
    public void TheDisguiseHidesThePainter()
    {
        using Match match = new Match().Add(15, camp: 1).Start();
        match.Press(0, 3, VInt3.forward);
        match.Step(15);
        Assert.True(Heroes.Of(match, 0).IsStatsActive(CharacterStateType.Transparent));
    }

    /// <summary>
    /// The Painter's shots, the Weaver's net and the Puppeteer's samovar meet bodies above the ground, from where they would reach fewer characters.
    /// </summary>
    [Theory]
    [InlineData(15, 1), InlineData(9, 3), InlineData(17, 2)]
    public void WhatIsThrownAtABodyLiesOnTheGround(int hero, int slot)
    {
        using Match match = new Match().Add(hero, camp: 1).Add(4, camp: 2).Start();
        Heroes.Of(match, 0).SetPosition(VInt3.zero);
        Heroes.Of(match, 1).SetPosition(new VInt3(0, 0, 4));
        match.Step();
        match.Press(0, slot, new VInt3(0, 0, 4));
        match.Step(15);
        Assert.Equal(0, Heroes.Of(match, 0).GetSummons()[^1].Position.y.ToFloat, 0.05);
    }

    /// <summary>
    /// The Painter's cloud lands on a low deck, and the last of the Blade's decoys steps on it. The Confectioner's jelly wall hits the side of a high one.
    /// </summary>
    [Theory]
    [InlineData(15, 4, 0.8f, 0.8f), InlineData(3, 2, 0.8f, 0.8f), InlineData(19, 2, 3, 0)]
    public void WhatSkillsLeaveNearADeckStandsOnTheGround(int hero, int slot, float height, float expected)
    {
        using Match match = new Match().Add(hero, camp: 1).Start();
        SolidBox.Put(new Vec3(0, height / 2, 6.5f), new Vec3(10, height, 10));
        Character caster = Heroes.Of(match, 0);
        caster.SetPosition(VInt3.zero);
        caster.SetFaceDirection(VInt3.forward);
        caster.Info.Energy = VFixedPoint.Create(100);
        match.Step();
        match.Press(0, slot, new VInt3(0, 0, 5));
        match.Step(12);
        Assert.Equal(expected, caster.GetSummons()[^1].Position.y.ToFloat, 0.05);
    }

    /// <summary>An oar (2209) takes along whoever it meets. Thrown up at an enemy in a leap, it must not carry them into the sky and over walls.</summary>
    [Fact]
    public void TheLancersFerryTakesNobodyUp()
    {
        using Match match = new Match().Add(22, camp: 1).Add(4, camp: 2).Start();
        Character lancer = Heroes.Of(match, 0), enemy = Heroes.Of(match, 1);
        lancer.SetPosition(VInt3.zero);
        lancer.Info.Energy = VFixedPoint.Create(100);
        match.Step();
        match.Press(0, 4, new VInt3(0, 0, 3));
        float highest = 0;
        for (int i = 0; i < 20; i++)
        {
            if (enemy.CurrHP == enemy.MaxHP) enemy.SetPosition(new VInt3(0, 4, 3));
            match.Step();
            highest = System.Math.Max(highest, enemy.Position.y.ToFloat);
        }
        Assert.True(enemy.CurrHP < enemy.MaxHP);
        Assert.Equal(4, highest, 0.2);
    }

    /// <summary>After a blink the Lancer stands in the target's place. A target stands a little higher than a hero, but the oar must not go straight up.</summary>
    [Fact]
    public void TheLancersFerryHitsATargetInTheSamePlace()
    {
        using Match match = new Match().Add(22, camp: 1).Start();
        Character lancer = Heroes.Of(match, 0), target = match.Engine.CreateCharacter(10204, 2, CharacterType.Monster, -1)!;
        lancer.Info.Energy = VFixedPoint.Create(100);
        match.Step(3);
        lancer.SetPosition(VInt3.zero);
        target.SetPosition(MapOf.At(0.002f, 0.003f));
        match.Press(0, 4, new VInt3(0, 0, 3));
        match.Step(20);
        Assert.True(target.CurrHP < target.MaxHP);
    }

    [Fact]
    public void APuppeteerWhoIsHelpedUpHasOnePuppet()
    {
        using Match match = new Match().Add(17, camp: 1).Start();
        Heroes.Of(match, 0).OnBeRevive();
        Assert.Single(Heroes.Of(match, 0).GetSummons());
    }

    /// <summary>The Furnace rises six units to fall on the aimed place.</summary>
    [Fact]
    public void AFurnaceWhoIsDisarmedWhileRisingFalls()
    {
        using Match match = new Match().Add(5, camp: 1).Start();
        Character furnace = Heroes.Of(match, 0);
        furnace.SetPosition(VInt3.zero);
        furnace.Info.Energy = VFixedPoint.Create(100);
        match.Step();
        match.Press(0, 4, new VInt3(0, 0, 6));
        float highest = 0;
        for (int i = 0; i < 30; i++)
        {
            match.Step();
            if (furnace.Position.y > VFixedPoint.One && highest < 1) furnace.TurnOnState(CharacterStateType.Disarm, VFixedPoint.One);
            highest = System.Math.Max(highest, furnace.Position.y.ToFloat);
        }
        Assert.InRange(highest, 1, 6);
    }

    /// <summary>
    /// Paint, a herb bed, oil and the place on which the Bowyer's fire falls are flat or cannot be seen. They lie in front of whoever shoots back.
    /// </summary>
    [Theory]
    [InlineData(15, 1), InlineData(8, 2), InlineData(5, 2), InlineData(6, 4)]
    public void WhatLiesOnTheGroundStopsNoShot(int hero, int slot)
    {
        using Match match = new Match().Add(21, camp: 1).Add(hero, camp: 2).Start();
        Character skater = Heroes.Of(match, 0), enemy = Heroes.Of(match, 1);
        skater.SetPosition(VInt3.zero);
        enemy.SetPosition(new VInt3(0, 0, 6));
        enemy.Info.Energy = VFixedPoint.Create(100);
        match.Step();
        match.Press(1, slot, new VInt3(0, 0, -5));
        match.Step(12);
        skater.SetPosition(new VInt3(0, 0, -2));
        match.Press(0, 1, new VInt3(0, 0, 8));
        match.Step(15);
        Assert.True(enemy.CurrHP < enemy.MaxHP);
    }

    /// <summary>The enemy touches the far side of a wall as thick as a board. The rows hold: a sweep, a charge, a punch from ahead of the hero, and a shot.</summary>
    [Theory]
    [InlineData(3, 321), InlineData(4, 403), InlineData(10, 1041), InlineData(24, 2401)]
    public void AThinWallProtectsWhoeverLeansOnIt(int hero, int skill)
    {
        using Match match = new Match().Add(hero, camp: 1).Add(1, camp: 2).Start();
        SolidBox.Put(new Vec3(0, 3, 1), new Vec3(40, 6, 0.2f));
        Character attacker = Heroes.Of(match, 0), enemy = Heroes.Of(match, 1);
        attacker.SetPosition(VInt3.zero);
        attacker.SetFaceDirection(VInt3.forward);
        enemy.SetPosition(MapOf.At(0, 1.6f));
        match.Step();
        VInt3 place = enemy.Position;
        attacker.SkillComp.ExchangeSkill(1, attacker.GetSkillByID(skill)!.Slot);
        match.Press(0, 1, VInt3.forward);
        match.Step(15);
        Assert.Equal((enemy.MaxHP, place), (enemy.CurrHP, enemy.Position));
    }

    /// <summary>The acorns of two Hunters mark the same enemies, and a victim whom two oars take along is hit by each once.</summary>
    [Theory]
    [InlineData(24, 2), InlineData(22, 0)]
    public void TwoOfTheSameHeroHitWithTheirUltimatesOnceEach(int hero, int framesBetween)
    {
        using Match match = new Match().Add(hero, camp: 1).Add(hero, camp: 1).Add(4, camp: 2).Start();
        match.Run.Expect("invalid aim vector"); // Acorns need no aim.
        match.Step(30);
        for (int i = 0; i < 2; i++)
        {
            Heroes.Of(match, i).SetPosition(new VInt3(i, 0, 0));
            Heroes.Of(match, i).SetFaceDirection(VInt3.forward);
            Heroes.Of(match, i).Info.Energy = VFixedPoint.Create(100);
        }
        Heroes.Of(match, 2).SetPosition(new VInt3(0, 0, 4));
        int[] hits = [0, 0];
        BattleEvents.CharacterTakeDamage.Register((_, damage) => hits[damage.Caster!.PlayerIndex] += damage.Amount > VFixedPoint.Zero ? 1 : 0);
        for (int frame = 0; frame < 45; frame++)
        {
            for (int i = 0; i < 2; i++)
            {
                int held = frame - i * framesBetween;
                if (held is 0 or 1) match.Use(i, 4, held == 0 ? InputType.Down : InputType.Up, new VInt3(-i, 0, 4));
            }
            match.Step();
        }
        Assert.Equal([1, 1], hits);
    }

    [Fact]
    public void ADuelistWinsTheOwnDuelAlsoWhenChallengedByAnother()
    {
        using Match match = new Match().Add(23, camp: 1).Add(4, camp: 2).Add(23, camp: 2).Start();
        match.Step(30);
        Character duelist = Heroes.Of(match, 0), opponent = Heroes.Of(match, 1);
        duelist.SetPosition(VInt3.zero);
        opponent.SetPosition(new VInt3(0, 0, 4));
        Heroes.Of(match, 2).SetPosition(new VInt3(0, 0, -4));
        foreach (int challenger in new[] { 0, 2 })
        {
            Heroes.Of(match, challenger).Info.Energy = VFixedPoint.Create(100);
            match.Press(challenger, 4, new VInt3(0, 0, 4));
            match.Step(15);
        }
        Assert.NotNull(duelist.FindBuff(23098, Heroes.Of(match, 2)));
        opponent.Die(duelist, null, Character.DieType.normal);
        Assert.NotNull(duelist.FindBuff(23093));
    }

    /// <summary>
    /// The second Seeker's swarm (12091) begins a second later. An enemy keeps the rope (12094) of the swarm that still holds it, and stays slow (12095).
    /// </summary>
    [Fact]
    public void TwoSeekersTieAnEnemyWithARopeEach()
    {
        using Match match = new Match().Add(12, camp: 1).Add(12, camp: 1).Add(4, camp: 2).Start();
        Character first = Heroes.Of(match, 0), second = Heroes.Of(match, 1), enemy = Heroes.Of(match, 2);
        first.SetPosition(VInt3.zero);
        second.SetPosition(new VInt3(2, 0, 0));
        enemy.SetPosition(new VInt3(0, 0, 4));
        foreach (Character seeker in new[] { first, second })
        {
            match.Engine.BuffMgr.AddBuff(seeker, seeker, 12091, 0, false);
            match.Step(15);
        }
        Assert.NotNull(enemy.FindBuff(12094, first));
        first.SetPosition(new VInt3(0, 0, -20));
        match.Step(15);
        Assert.Equal((false, true), (enemy.FindBuff(12094, first) is not null, enemy.FindBuff(12094, second) is not null));
        Assert.NotNull(enemy.FindBuff(12095));
    }

    /// <summary>In the heroes' lessons, ultimates are ready again after a second. The swarm stings twice a second, however often it was used.</summary>
    [Fact]
    public void ASwarmUsedAgainStingsNoMore()
    {
        using Match match = new Match().Add(12, camp: 1).Add(4, camp: 2).Start();
        Character seeker = Heroes.Of(match, 0);
        Heroes.Of(match, 1).SetPosition(new VInt3(0, 0, 4));
        int stings = 0;
        BattleEvents.CharacterTakeDamage.Register((_, _) => stings++);
        for (int i = 0; i < 3; i++)
        {
            stings = 0;
            match.Engine.BuffMgr.AddBuff(seeker, seeker, 12091, 0, false);
            match.Step(15);
        }
        Assert.Equal(2, stings);
    }

    /// <summary>The ultimate's mark (26091) charges the ultimate again when its carrier falls.</summary>
    [Fact]
    public void EachOfTwoShadesIsRewardedForAMarkedEnemy()
    {
        using Match match = new Match().Add(26, camp: 1).Add(26, camp: 1).Add(4, camp: 2).Start();
        match.Step(5);
        Character enemy = Heroes.Of(match, 2);
        for (int i = 0; i < 2; i++) match.Engine.BuffMgr.AddBuff(Heroes.Of(match, i), enemy, 26091, 2609, false);
        enemy.TakeDamage(new Damage { Caster = Heroes.Of(match, 1), Victim = enemy, Amount = VFixedPoint.Create(50000) });
        match.Step(2);
        Assert.Equal((1500, 1500), (Heroes.Of(match, 0).Info.Energy.ToInt, Heroes.Of(match, 1).Info.Energy.ToInt));
    }

    /// <summary>The swarm, the cloud, the herb bed, the sprinkler and the parasols, each used by two heroes at the same moment.</summary>
    [Theory]
    [InlineData(12, 4, 2), InlineData(15, 4, 2), InlineData(8, 2, 1), InlineData(8, 4, 1), InlineData(16, 4, 1)]
    public void TwoOfTheSameHeroDoTwiceAsMuchAsOne(int hero, int slot, int campOfOther)
    {
        Assert.Equal(2 * DoneBy(1), DoneBy(2), 1f);

        float DoneBy(int casters)
        {
            using Match match = new Match().Add(hero, camp: 1).Add(hero, camp: 1).Add(4, campOfOther).Start();
            Character other = Heroes.Of(match, 2);
            other.SetPosition(new VInt3(0, 0, 4));
            other.InternalChangeHP(-other.MaxHP / 2);
            VFixedPoint before = other.CurrHP;
            for (int i = 0; i < 2; i++)
            {
                Heroes.Of(match, i).SetPosition(new VInt3(i, 0, 0));
                Heroes.Of(match, i).Info.Energy = VFixedPoint.Create(100);
            }
            match.Step();
            for (int i = 0; i < casters; i++) match.Use(i, slot, InputType.Down, new VInt3(-i, 0, 4));
            match.Step();
            for (int i = 0; i < casters; i++) match.Use(i, slot, InputType.Up, new VInt3(-i, 0, 4));
            match.Step(20);
            return (other.CurrHP - before + other.Info.Shield).ToFloat;
        }
    }
}
