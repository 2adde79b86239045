using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Skill;

/// <summary>Talents of single heroes that work together with a skill of theirs.</summary>
public sealed class HeroTalentTests
{
    /// <summary>A talent (buff 2099320) raises the Sawyer's speed in units a second. The formula in the hero's table row turns them into percent.</summary>
    [Fact]
    public void TheSawyerRunsFasterNearWeakEnemies()
    {
        using Match match = new Match().Add(20, camp: 1).Add(4, camp: 2).Start();
        Character sawyer = Heroes.Of(match, 0);
        match.Engine.BuffMgr.AddBuff(null, sawyer, 2099320, 0, false);
        Heroes.Of(match, 1).CurrHP = VFixedPoint.One;
        match.Step(15);
        Assert.Equal(1.3, (sawyer.Info[CharacterPropertyType.SPD] / sawyer.Info.Base[CharacterPropertyType.SPD]).ToFloat, 0.01);
    }

    /// <summary>A talent (2210) lets the Lancer throw with both hands in turn. Only the oar in the right one, 2221, can pass walls.</summary>
    [Fact]
    public void TheLancerTakesTheOarThatPassesWalls()
    {
        using Match match = new Match().Add(22, camp: 1, talents: [2210]).Start();
        int WeaponAfter(int slot)
        {
            match.Press(0, slot, VInt3.forward);
            match.Step(13);
            return Heroes.Of(match, 0).GetSkillBySlot(1)!.SkillID;
        }
        Assert.Equal((2241, 2221), (WeaponAfter(1), WeaponAfter(3)));
    }

    /// <summary>The Long bow (talent 611, skill 621) hits up to a fifth harder with the distance, 17 units at most. It is slack when its arrow hits.</summary>
    [Theory]
    [InlineData(1, 101)]
    [InlineData(17, 120)]
    public void TheLongBowHitsHarderFromAfar(int distance, int damage)
    {
        using Match match = new Match().Add(6, camp: 1, talents: [611]).Add(4, camp: 2).Start();
        Heroes.Of(match, 1).SetPosition(VInt3.forward * distance);
        match.Press(0, 1, VInt3.right);
        match.Step(15);
        var hit = new Damage { Caster = Heroes.Of(match, 0), SkillID = 621, Amount = VFixedPoint.Create(100) };
        Heroes.Of(match, 1).TakeDamage(hit);
        Assert.Equal(damage, hit.Amount.ToFloat, 0.5f);
    }

    /// <summary>With Swallow (610), 900 damage let the Bowyer draw faster. With the Long bow (611), one shot uses that up, but not the one that has earned it.</summary>
    [Fact]
    public void ACloseShotOfTheLongBowKeepsItsOwnReward()
    {
        using Match match = new Match().Add(6, camp: 1, talents: [610, 611]).Add(4, camp: 2).Start();
        Character bowyer = Heroes.Of(match, 0), enemy = Heroes.Of(match, 1);
        enemy.SetPosition(bowyer.Position + VInt3.forward * 2);
        int shots = 0;
        while (bowyer.FindBuff(46) is null && shots++ < 5)
        {
            enemy.CurrHP = enemy.MaxHP;
            match.Use(0, 1, InputType.Down, VInt3.forward * 2);
            match.Step(22);
            match.Use(0, 1, InputType.Up, VInt3.forward * 2);
            match.Step(6);
        }
        Assert.InRange(shots, 2, 4);
    }

    /// <summary>The buffs of Leap and loose and of Swallow shorten the draw by 110 percent.</summary>
    [Fact]
    public void ABowThatNeedsNoTimeIsFullyDrawn()
    {
        using Match match = new Match().Add(6, camp: 1).Start();
        Character bowyer = Heroes.Of(match, 0);
        foreach (int buff in new[] { 699311, 46 }) match.Engine.BuffMgr.AddBuff(bowyer, bowyer, buff, 0, false);
        match.Use(0, 1, InputType.Down, VInt3.forward);
        match.Step(2);
        Assert.Equal(1, bowyer.SkilAimTimeRatio);
    }

    /// <summary>The ultimate breaks another skill off at once. What works as soon as a skill begins, such as these talents, must be paid by then.</summary>
    [Theory]
    [InlineData(1, 108, 3)]
    [InlineData(3, 303, 3)]
    [InlineData(5, 0, 3)]
    [InlineData(6, 608, 3)]
    [InlineData(11, 1108, 2)]
    [InlineData(11, 1108, 3)]
    [InlineData(13, 1307, 2)]
    [InlineData(15, 1508, 2)]
    [InlineData(18, 1805, 2)]
    [InlineData(21, 2107, 2)]
    [InlineData(24, 2407, 2)]
    [InlineData(26, 2604, 3)]
    public void ASkillThatWorksAtOnceIsPaidAtOnce(int hero, int talent, int slot)
    {
        using Match match = new Match().Add(hero, camp: 1, talents: [talent]).Add(4, camp: 2).Start();
        Character caster = Heroes.Of(match, 0);
        match.Step();
        caster.Info.Energy = VFixedPoint.Create(100);
        var skill = caster.GetSkillBySlot(slot)!;
        int before = caster.SkillComp.GetAttachedBuffs().Count();
        match.Press(0, slot, VInt3.forward);
        match.Press(0, 4, VInt3.forward);
        match.Step();
        Assert.True(caster.SkillComp.GetAttachedBuffs().Count() > before || caster.Position.y > VFixedPoint.Half);
        Assert.False(skill.Ammo!.IsFull());
    }

    /// <summary>A talent (1408) lets the Bastion's parcels (1402) throw their victims back. One who leaps must not fly on over the walls.</summary>
    [Fact]
    public void TheBastionsParcelsThrowNobodyUp()
    {
        using Match match = new Match().Add(14, camp: 1, talents: [1408]).Add(4, camp: 2).Start();
        Character enemy = Heroes.Of(match, 1);
        enemy.SetPosition(new VInt3(0, 4, 3));
        enemy.TakeDamage(new Damage { Caster = Heroes.Of(match, 0), SkillID = 1402, Amount = VFixedPoint.Create(100) });
        Assert.Equal((0, true), (enemy.Velocity.y.ToFloat, enemy.Velocity.z > VFixedPoint.Zero));
    }

    /// <summary>The Ranger's talent Deep focus (109) makes heads easier to hit during long fire. Old rifle (111) exchanges the weapon after that has begun.</summary>
    [Fact]
    public void FocusDeepensWithTheOldRifleToo()
    {
        using Match match = new Match().Add(1, camp: 1, talents: [109, 111]).Start();
        match.Use(0, 1, InputType.Down, VInt3.forward * 5);
        match.Step(20);
        Assert.NotNull(Heroes.Of(match, 0).FindBuff(199331));
    }

    /// <summary>With Silver lining (1612), a drop (1601) hurts more when the parasol is full. The talent Storm (1610) does not fill it.</summary>
    [Fact]
    public void AStormLeavesTheParasolEmpty()
    {
        using Match match = new Match().Add(16, camp: 1, talents: [1610, 1612]).Add(4, camp: 2).Start();
        var drop = new Damage { Caster = Heroes.Of(match, 0), SkillID = 1601, Amount = VFixedPoint.Create(100) };
        Heroes.Of(match, 1).TakeDamage(drop);
        Assert.Equal(100, drop.Amount.ToFloat);
    }

    /// <summary>In survival, a hero can have Bouquet (1611) beside Storm (1610). The second hit in the petals (buff 1699412) then slows more.</summary>
    [Fact]
    public void AStormSoaksTheFeetInThePetals()
    {
        using Match match = new Match().Add(16, camp: 1, talents: [1610, 1611]).Add(4, camp: 2).Start();
        for (int i = 0; i < 2; i++) match.Engine.BuffMgr.AddBuff(Heroes.Of(match, 0), Heroes.Of(match, 1), 1699412, 0, false);
        Assert.NotNull(Heroes.Of(match, 1).FindBuff(1615201));
    }

    /// <summary>A talent makes the Furnace's oil and the Tinker's plates slow more. Their plain slow, which comes as well at times, must not add to that.</summary>
    [Theory]
    [InlineData(5, 509, 2, 0.55)]
    [InlineData(7, 708, 3, 0.5)]
    public void SlowsOfOneSkillDoNotAddUp(int hero, int talent, int slot, double slowest)
    {
        using Match match = new Match().Add(hero, camp: 1, talents: [talent]).Add(3, camp: 2).Start();
        CharacterInfo enemy = Heroes.Of(match, 1).Info;
        VInt3 place = new(0, 0, 4);
        Heroes.Of(match, 1).SetPosition(place);
        match.Step();
        match.Press(0, slot, place);
        double least = 1;
        for (int i = 0; i < 100; i++)
        {
            match.Step();
            least = Math.Min(least, (enemy[CharacterPropertyType.SPD] / enemy.Base[CharacterPropertyType.SPD]).ToFloat);
        }
        Assert.Equal(slowest, least, 0.01);
    }

    /// <summary>Two talents of the Tinker let helpers hit harder at whoever has the buff of a plate, 11. Louder plates have a buff of their own.</summary>
    [Fact]
    public void HelpersKnowWhoStandsOnALouderPlate()
    {
        using Match match = new Match().Add(7, camp: 1, talents: [708]).Add(3, camp: 2).Start();
        Character enemy = Heroes.Of(match, 1);
        VInt3 place = new(0, 0, 4);
        enemy.SetPosition(place);
        match.Step();
        match.Press(0, 3, place);
        match.Step(45);
        Assert.NotNull(enemy.FindBuff(11));
    }

    /// <summary>
    /// A talent of the Parasol (1601) makes some hits count twice toward the next cloudburst, here all of them. Then every third drop is one, although
    /// the second has filled the parasol.
    /// </summary>
    [Fact]
    public void DropsThatCountTwiceBringCloudburstsSooner()
    {
        using Match match = new Match().Add(16, camp: 1, talents: [1601]).Add(4, camp: 2);
        TableSkillBuffScriptable.Get()!.GetData(1611100)!.bScriptArg0 = VFixedPoint.Create(101);
        match.Start();
        Heroes.Of(match, 1).SetPosition(VInt3.forward * 3);
        List<bool> bursts = [];
        void Note(Character victim, Damage damage) => bursts.Add(damage.IsVital);
        BattleEvents.CharacterTakeDamage.Register(Note);
        for (int i = 0; i < 3; i++)
        {
            match.Press(0, 1, VInt3.forward * 3);
            match.Step(15);
        }
        BattleEvents.CharacterTakeDamage.Unregister(Note);
        Assert.Equal([false, false, true], bursts);
    }

    /// <summary>The Painter's shots (1501) hurt more on whoever wears three coats of paint. With Primer (talent 1503), those from the ground still count.</summary>
    [Theory]
    [InlineData(0), InlineData(1503)]
    public void PaintOnTheGroundCoversWhoeverStandsInIt(int talent)
    {
        using Match match = new Match().Add(15, camp: 1, talents: [talent]).Add(4, camp: 2).Start();
        Heroes.Of(match, 1).SetPosition(VInt3.forward * 3);
        List<bool> hits = [];
        void Note(Character victim, Damage damage) => hits.Add(damage.IsVital);
        BattleEvents.CharacterTakeDamage.Register(Note);
        for (int i = 0; i < 2; i++)
        {
            match.Press(0, 1, VInt3.forward * 3);
            match.Step(20);
        }
        BattleEvents.CharacterTakeDamage.Unregister(Note);
        Assert.Equal([false, true], hits);
    }

    /// <summary>
    /// The Weaver's ball of wool drags its victims for longer than a talent (908) ties them up. They cannot walk away before it ends, although the
    /// strings come loose earlier.
    /// </summary>
    [Fact]
    public void NobodyWalksOutOfTheBallOfWool()
    {
        using Match match = new Match().Add(9, camp: 1, talents: [908]).Add(4, camp: 2).Start();
        Character enemy = Heroes.Of(match, 1);
        enemy.SetPosition(new VInt3(2, 0, 6));
        match.Step();
        match.Press(0, 2, VInt3.forward * 6);
        for (int i = 0; i < 25; i++)
        {
            match.Walk(1, VInt3.right);
            match.Step();
        }
        Assert.InRange(enemy.Position.x.ToFloat, 0, 5);
    }

    /// <summary>With a talent (1408) the Bastion's parcels push their victims back, also one who stands on the very spot of the Bastion.</summary>
    [Fact]
    public void AParcelThrowsOffAnEnemyWhoStandsOnTheHero()
    {
        using Match match = new Match().Add(14, camp: 1, talents: [1408]).Add(4, camp: 2).Start();
        for (int i = 0; i < 2; i++) Heroes.Of(match, i).SetPosition(VInt3.zero);
        match.Step();
        match.Press(0, 2, VInt3.forward);
        match.Step(15);
        Assert.InRange(Heroes.Of(match, 1).Position.z.ToFloat, 2, 4);
    }

    /// <summary>A samovar that is thrown far lands after the skill has finished, at the end of which talents go to what the hero has built.</summary>
    [Fact]
    public void ASamovarThrownFarHoldsMoreWithTheTalentForIt()
    {
        const int Samovar = 10037;
        using Match match = new Match().Add(17, camp: 1, talents: [1706]).Start();
        Character hero = Heroes.Of(match, 0);
        hero.SetPosition(VInt3.zero);
        match.Step();
        VInt3 far = VInt3.forward * 9;
        match.Press(0, 2, far);
        match.Step(20);
        Character samovar = hero.GetSummons().Single(static summon => summon.CharacterID == Samovar);
        Assert.Equal(1.2, (samovar.MaxHP / samovar.Info.Define.HPMax).ToFloat, 0.01);
    }

    /// <summary>Some talents help what a hero has built. All buffs that the table lists under such a talent's name must come to the hero or to a helper.</summary>
    [Theory]
    [InlineData(7, 705), InlineData(7, 707), InlineData(7, 712), InlineData(17, 1701), InlineData(17, 1703), InlineData(17, 1704)]
    public void HelpersGetWhatTalentsHoldForThem(int hero, int talent)
    {
        using Match match = new Match().Add(hero, camp: 1, talents: [talent]).Add(4, camp: 2).Start();
        Character builder = Heroes.Of(match, 0);
        builder.SetPosition(VInt3.zero);
        Heroes.Of(match, 1).SetPosition(VInt3.forward * 6);
        match.Step();
        for (int slot = 1; slot <= 4; slot++)
        {
            builder.Info.Energy = VFixedPoint.Create(100);
            match.Press(0, slot, VInt3.forward * 4);
            match.Step(45);
        }
        var rows = TableSkillBuffScriptable.Get()!;
        string name = rows.GetData(TableTalentNewScriptable.Get()!.GetData(talent)!.BuffID)!.Name;
        Assert.Empty(rows.GetAllData().Values.Where(row => row.Name == name).Select(static row => row.ID)
            .Except(builder.GetSummons().Append(builder).SelectMany(match.Engine.BuffMgr.GetAttachedBuffs).Select(static buff => buff?.Info.ID ?? 0)));
    }
}
