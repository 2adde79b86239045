using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.Skill;
using Xunit;
using static Game.Tests.Battle.BuffRows;

namespace Game.Tests.Battle.Buff;

public sealed class BuffTests : IDisposable
{
    /// <summary>A match of two heroes against one, each with 100 health.</summary>
    readonly Match match = Heroes.Start(1, 1, 2);

    Character Hero => Heroes.Of(match, 0);
    Character Friend => Heroes.Of(match, 1);
    Character Enemy => Heroes.Of(match, 2);
    BuffMgr Buffs => match.Engine.BuffMgr;

    public void Dispose() => match.Dispose();

    // The rows hold: the most stacks, whether each stack has its own time, and the strength (AD) in each second. The buff is added three times,
    // a second apart, and lasts 2.5 seconds.
    [Theory]
    [InlineData(1, false, 10, 10, 10, 10, 10, 0)]
    [InlineData(2, false, 10, 20, 20, 20, 20, 0)]
    [InlineData(2, true, 10, 20, 20, 10, 0, 0)]
    public void BuffsStackOrComeSideBySide(int limit, bool isSuperposition, params int[] strength)
    {
        TableSkillBuff row = Row(1, 2.5, "CharMod Delta 10 AD");
        (row.MaxStackTimes, row.IsSuperposition) = (limit, isSuperposition);
        Use(row);
        var seen = new List<long>();
        for (int second = 0; second < strength.Length; second++)
        {
            if (second < 3) Add(Hero, 1);
            seen.Add(Hero.Info[CharacterPropertyType.AD].ToInt);
            match.Step(15);
        }
        Assert.Equal(strength.Select(Convert.ToInt64), seen);
    }

    [Fact]
    public void ABuffIsRefusedToCharactersThatCannotHaveIt()
    {
        TableSkillBuff pure = Row(1, 1), forMonsters = Row(2, 1);
        pure.CanBePurified = true;
        forMonsters.AffectChrType = [(int)CharacterType.Monster, (int)CharacterType.Summon];
        Use(pure, forMonsters, Row(3, 0), Row(4, -1));
        Hero.TurnOnState(CharacterStateType.Immune, VFixedPoint.One);
        Enemy.Die(null, null, Character.DieType.normal);

        Assert.Null(Add(Hero, 1));
        Assert.NotNull(Add(Friend, 1));
        Assert.Null(Add(Friend, 2));
        Assert.NotNull(Buffs.AddBuff(null, Friend, 2, 0, true));
        Assert.Null(Add(Friend, 3));
        Assert.Null(Add(Friend, 5));
        Assert.Null(Add(Enemy, 4));
        Assert.NotNull(Add(Hero, 4));
        match.Step(100);
        Assert.Equal((true, false), (Buffs.IsCharacterHasBuff(Hero, 4), Buffs.IsCharacterHasBuff(Friend, 1)));
    }

    // The rows hold: an effect and the health that it leaves. The effect comes at once and then every half second, for 1.1 seconds.
    [Theory]
    [InlineData("DOT Percent 10", 70)]
    [InlineData("DOT Percent 50 hp", 12)]
    [InlineData("DOT Delta 7", 79)]
    [InlineData("DOT Percent 40", 0)]
    public void EffectsComeAgainAtEachInterval(string effect, int left)
    {
        TableSkillBuff row = Row(1, 1.1, effect);
        row.EffectTrgInterval = VFixedPoint.Half;
        Use(row, Row(2, 9, "DOT Percent -20"));
        Buffs.AddBuff(Enemy, Hero, 1, 0, false);
        match.Step(40);
        Assert.Equal((left, left > 0), (Hero.CurrHP.ToInt, Hero.Alive));
        Assert.Empty(Hero.SkillComp.GetAttachedBuffs());
        if (Hero.Alive) Add(Hero, 2);
        Assert.Equal(left > 0 ? Math.Min(left + 20, 100) : 0, Hero.CurrHP.ToInt);
    }

    [Fact]
    public void TheNewestShieldGoesFirstAndTakesItsBuffWithIt()
    {
        Use(Row(1, 9, "Shield Delta 30"), Row(2, 9, "Shield Percent 50"));
        Add(Hero, 1);
        Add(Hero, 2);
        Assert.Equal(80, Hero.Info.Shield.ToInt);
        DamageTests.Hit(match, Hero, 55);
        Assert.Equal((100, 25, false), (Hero.CurrHP.ToInt, Hero.Info.Shield.ToInt, Buffs.IsCharacterHasBuff(Hero, 2)));
        Hero.TakeDamage(new Damage { Amount = VFixedPoint.Create(10), IgnoreShieldBuff = true });
        DamageTests.Hit(match, Hero, 35);
        Assert.Equal((80, 0, false), (Hero.CurrHP.ToInt, Hero.Info.Shield.ToInt, Buffs.IsCharacterHasBuff(Hero, 1)));
    }

    [Fact]
    public void AValueGrowsWithLevelAndAttribute()
    {
        TableSkillBuff row = Row(1, 9, "CharMod Delta 2 AP");
        (row.IsEveryLevel, row.PlusAttribute, row.PlusRatio) = (true, "ad", VFixedPoint.Create(10));
        Use(row);
        Hero.Info.Base[CharacterPropertyType.AD] = VFixedPoint.Create(50);
        Hero.PropertyComp.IOLevel = 2;
        Add(Hero, 1);
        Assert.Equal(24, Hero.Info[CharacterPropertyType.AP].ToInt);
        Hero.PropertyComp.IOLevel = 3;
        Assert.Equal(36, Hero.Info[CharacterPropertyType.AP].ToInt);
        Buffs.RemoveBuff(Hero, 1);
        Assert.Equal(0, Hero.Info[CharacterPropertyType.AP].ToInt);
    }

    // The rows hold: whom a buff gives a second buff when it ends, and who gets that: hero (H), friend (F), enemy (E). The enemy has put the first
    // buff on the hero.
    [Theory]
    [InlineData(BuffTriggerTarget.All, "HFE")]
    [InlineData(BuffTriggerTarget.Target, "H")]
    [InlineData(BuffTriggerTarget.Caster, "E")]
    [InlineData(BuffTriggerTarget.AllyOfCaster, "E")]
    [InlineData(BuffTriggerTarget.EnemyOfCaster, "HF")]
    [InlineData(BuffTriggerTarget.EnemyOfCasterWithoutTarget, "F")]
    [InlineData(BuffTriggerTarget.AllyOfTarget, "HF")]
    [InlineData(BuffTriggerTarget.AllyOfTargetWithoutTarget, "F")]
    public void ABuffReachesOthersAroundItsCarrier(BuffTriggerTarget whom, string reached)
    {
        TableSkillBuff row = Row(1, 1);
        (row.bCallBackTrigger, row.bCallBackBuffID, row.BuffAffectTarget) = ((int)BuffCallbackType.Finish, [2], (int)whom);
        row.BuffAffectArea = VFixedPoint.Create(3);
        Use(row, Row(2, 9));
        Enemy.SetPosition(new VInt3(3, 0, 0));
        Buffs.AddBuff(Enemy, Hero, 1, 0, false);
        Assert.Equal("", Reached());
        match.Step(20);
        Assert.Equal(reached, Reached());

        string Reached() => string.Concat("HFE".Where((_, player) => Buffs.IsCharacterHasBuff(Heroes.Of(match, player), 2)));
    }

    /// <summary>When the buff ends, it purifies its carrier and kills him. Each of the two would end the buff a second time.</summary>
    [Fact]
    public void ABuffEndsOnce()
    {
        TableSkillBuff last = Row(1, 1, "CharMod Delta 10 AD"), free = Row(2, 1, "Purify"), blow = Row(3, 1, "DOT Percent 100");
        (last.CanBePurified, last.bCallBackBuffID, last.BuffAffectTarget) = (true, [1, 2, 3], (int)BuffTriggerTarget.Target);
        foreach (BuffCallbackType moment in new[] { BuffCallbackType.Finish, BuffCallbackType.Abort })
        {
            last.bCallBackTrigger = (int)moment;
            Use(last, free, blow);
            Add(moment == BuffCallbackType.Finish ? Hero : Friend, 1)!.Abort();
        }
        Assert.Equal((false, false, 0), (Hero.Alive, Friend.Alive, Hero.Info.Buff[CharacterPropertyType.AD].ToInt));

        // The pool holds fewer than 250 buffs, so the ones used above come again.
        Use(Row(1, 1, "CharMod Delta 1 AD"));
        TableSkillBuffScriptable.Get()!.GetData(1)!.IsSuperposition = true;
        TableSkillBuffScriptable.Get()!.GetData(1)!.MaxStackTimes = 500;
        match.Step();
        for (int i = 0; i < 250; i++) Add(Enemy, 1);
        Assert.Equal(250, Enemy.Info[CharacterPropertyType.AD].ToInt);
        match.Step(20);
        Assert.Equal(0, Enemy.Info[CharacterPropertyType.AD].ToInt);
    }

    [Fact]
    public void DeathClearsBuffsAndStates()
    {
        TableSkillBuff row = Row(1, -1, "CharMod Percent 50 HPMax");
        row.BuffState = "Transparent;Disarm";
        Use(row);
        Add(Hero, 1);
        Assert.Equal((150, true), (Hero.MaxHP.ToInt, Hero.IsStatsActive(CharacterStateType.Disarm)));
        Hero.Die(Enemy, null, Character.DieType.normal);
        Assert.Equal((100, false), (Hero.MaxHP.ToInt, Hero.IsStatsActive(CharacterStateType.Disarm)));
        Assert.Empty(Hero.SkillComp.GetAttachedBuffs());
    }

    /// <summary>A knock-down without time left would be shown as a standing character.</summary>
    [Fact]
    public void AKnockDownForGoodHasTimeLeft()
    {
        TableSkillBuff row = Row(1, -1);
        row.BuffState = "ReduceHeight";
        Use(row);
        for (int i = 0; i < 2; i++)
        {
            Add(Hero, 1);
            match.Step();
        }
        Assert.False(Hero.BuffStates[(int)CharacterStateType.ReduceHeight].IsFinish());
    }

    [Fact]
    public void IconsFollowTheirBuffs()
    {
        TableSkillBuff row = Row(1, 2);
        (row.BuffIcon, row.MaxStackTimes) = ("icon", 2);
        Use(row, Row(2, 2));
        var told = new List<(int, int, float)>();
        BattleEvents.MainPlayerBuffHUD.Register(change =>
        {
            if (change.Target == Hero) told.Add((change.ID, change.CurrentStackCount, change.TimeLeft));
        });
        Add(Hero, 1);
        Add(Hero, 2);
        Add(Hero, 1);
        match.Step(40);
        Assert.Equal([(1, 1, 2), (1, 2, 2), (1, 0, 0)], told);
    }

    [Fact]
    public void TheIconOfBuffsSideBySideStaysForTheLastOne()
    {
        TableSkillBuff row = Row(1, 2);
        (row.BuffIcon, row.IsSuperposition, row.MaxStackTimes) = ("icon", true, 2);
        Use(row);
        var left = new List<double>();
        BattleEvents.MainPlayerBuffHUD.Register(change => left.Add(Math.Round(change.TimeLeft)));
        Add(Hero, 1);
        match.Step(15);
        Add(Hero, 1);
        match.Step(40);
        Assert.Equal([2, 2, 1, 0], left);
    }

    [Fact]
    public void RunningBuffsAllocateNothing()
    {
        TableSkillBuff heal = Row(1, -1, "DOT Delta -1"), grow = Row(2, -1, "CharMod Delta 1 AD"), charge = Row(3, -1, "Energy Delta 1");
        foreach (TableSkillBuff row in new[] { heal, grow, charge }) row.EffectTrgInterval = Heroes.Fixed(0.066);
        foreach (TableSkillBuff row in new[] { heal, grow, charge }) (row.IsSuperposition, row.MaxStackTimes) = (true, 100);
        Use(heal, grow, charge);
        for (int i = 0; i < 60; i++) Add(Hero, i % 3 + 1);
        var frame = new FrameOpers();
        for (int i = 0; i < 50; i++) match.Engine.Tick(frame, false, 1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 50; i++) match.Engine.Tick(frame, false, 1);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    BuffInstance? Add(Character target, int id) => Buffs.AddBuff(null, target, id, 0, false);
}
