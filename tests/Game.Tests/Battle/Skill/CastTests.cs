using System;
using System.Linq;
using DravGame;
using DravGame.Skill;
using Xunit;

namespace Game.Tests.Battle.Skill;

/// <summary>When and how a hero casts a skill. Each test makes the skill in slot 1 from cells of its rows.</summary>
public sealed class CastTests
{
    const string Instant = "ID=1 ForcePlayTime=0.1";

    [Theory]
    [InlineData("ShootInterval=5 CanUseInTheAir=T", true, CastFailure.CoolingDown)]
    [InlineData("MaxCount=1 AmmoPerAtk=1 OverheatPunish=5 CanUseInTheAir=T", true, CastFailure.CoolingDown)]
    [InlineData("MaxCount=1 AmmoPerAtk=1 RegainTime=5 CanUseInTheAir=T", true, CastFailure.OutOfAmmo)]
    [InlineData("EnergyPerAtk=50 CanUseInTheAir=T", false, CastFailure.OutOfAmmo)]
    [InlineData("EnergyPerAtk=50 WeaponType=3 CanUseInTheAir=T", false, CastFailure.OutOfFuel)]
    [InlineData("AmmoPerAtk=-1", false, CastFailure.InTheAir)]
    public void WhyASkillCannotBeCast(string row, bool isCastBefore, int reason)
    {
        using var match = Start(row);
        Character hero = Heroes.Of(match, 0);
        SkillCondition skill = hero.GetSkillBySlot(1)!;
        if (isCastBefore)
        {
            Assert.NotNull(skill.Trigger());
            match.Step(3);
        }
        hero.IsOnGround = false;
        Assert.Null(skill.Trigger());
        Assert.False(skill.Script.CanCast());
        Assert.Equal(reason, skill.Script.CastFailedReason);
    }

    [Theory]
    [InlineData("0", 6)]
    [InlineData("0.13", 3)]
    public void AHeldWeaponFiresAsItsCoolDownAllows(string coolDown, int expected)
    {
        using var match = Start("WeaponType=1 AmmoPerAtk=-1 CanUseInTheAir=T SkillType=1 ShootInterval=" + coolDown);
        int shots = 0;
        Heroes.Of(match, 0).GetSkillBySlot(1)!.OnResourceConsumed += () => shots++;
        Heroes.Of(match, 0).SkillComp.SetInputType(1, (int)InputType.Drag);
        Heroes.Of(match, 0).TriggerSkill(1);
        match.Step(5);
        Assert.Equal(expected, shots);
    }

    [Fact]
    public void AFailingSkillHoldsUpNoOtherAndIsReportedOnce()
    {
        using var match = Start("WeaponType=1 AmmoPerAtk=-1 CanUseInTheAir=T SkillType=1");
        match.Run.Expect("broken");
        using var log = new LogLines();
        int shots = 0;
        foreach (int player in new[] { 1, 0 })
        {
            Heroes.Of(match, player).SkillComp.SetInputType(1, (int)InputType.Drag);
            Heroes.Of(match, player).TriggerSkill(1);
        }
        Heroes.Of(match, 1).GetSkillBySlot(1)!.OnResourceConsumed += () => shots++;
        Heroes.Of(match, 0).GetSkillBySlot(1)!.OnResourceConsumed += static () => throw new InvalidOperationException("broken");
        match.Step(9);
        Assert.Equal(9, shots);
        // The skill's broken handler fails once when the attack begins, and then in each frame of the attack, which is reported only once.
        Assert.Equal(2, log.Count(static line => line.Contains("broken")));
    }

    [Fact]
    public void AnUltimateTakesAllEnergyAndAReloadFillsItsWeapon()
    {
        using var match = Start("EnergyPerAtk=50 CanUseInTheAir=T", "ID=2 CharacterID=1 MaxCount=6 RegainTime=-1",
            "ID=3 CharacterID=1 ReloadFor=2 CanUseInTheAir=T");
        Character hero = Heroes.Of(match, 0);
        hero.Info.Energy = VFixedPoint.Create(80);
        hero.TriggerSkill(1);
        Assert.Equal(VFixedPoint.Zero, hero.Info.Energy);

        Ammo ammo = hero.GetSkillByID(2)!.Ammo!;
        Assert.Null(hero.TriggerSkill(hero.GetSkillByID(3)!));
        ammo.Consume(VFixedPoint.Create(4));
        hero.TriggerSkill(hero.GetSkillByID(3)!);
        Assert.True(ammo.IsFull());
    }

    [Fact]
    public void ACastThatDisarmsItsCasterEnds()
    {
        TableSkillBuff disarmed = Rows.Make<TableSkillBuff>("ID=1 BuffTime=1 BuffState=Disarm BuffHitRate_pct=1 BuffTrg=3 BuffAddTarget=2 MaxStackTimes=1");
        using var match = Start("AmmoPerAtk=-1 CanUseInTheAir=T SkillType=1 BuffID=1", disarmed);
        Character hero = Heroes.Of(match, 0);
        hero.TriggerSkill(1);
        Assert.Equal((true, false, null), (hero.IsStatsActive(CharacterStateType.Disarm),
            hero.IsStatsActive(CharacterStateType.CastingSkill), hero.CurrentSkill));
    }

    // The rows hold: the receivers of a skill's buff, and the players who get it when the skill hits player 3. Players 0 and 1 are allies, 2 and 3 enemies.
    [Theory]
    [InlineData(SkillBuffTargetStrategy.All, "0123")]
    [InlineData(SkillBuffTargetStrategy.Ally, "01")]
    [InlineData(SkillBuffTargetStrategy.Self, "0")]
    [InlineData(SkillBuffTargetStrategy.SkillTarget, "3")]
    [InlineData(SkillBuffTargetStrategy.Enemy, "23")]
    public void TheTargetOfABuffDecidesWhoGetsIt(SkillBuffTargetStrategy receivers, string expected)
    {
        using var match = Start("BuffID=1",
            Rows.Make<TableSkillBuff>($"ID=1 BuffTime=0.2 BuffHitRate_pct=1 BuffTrg=1 BuffAddTarget={(int)receivers} MaxStackTimes=1"));
        Character hero = Heroes.Of(match, 0);
        hero.GetSkillBySlot(1)!.Info.Buff[SkillPropertyType.BuffTime] = Heroes.Fixed(0.8);
        ((SkillScriptBase)hero.GetSkillBySlot(1)!.Script).FireBuffs(Heroes.Of(match, 3), SkillBuffTriggerType.WhenHit);
        Assert.Equal(expected, string.Concat(Enumerable.Range(0, 4).Where(i => match.Engine.BuffMgr.IsCharacterHasBuff(Heroes.Of(match, i), 1))));
        match.Step(14);
        Assert.NotNull(Heroes.Of(match, expected[0] - '0').FindBuff(1));
        match.Step(3);
        Assert.Null(Heroes.Of(match, expected[0] - '0').FindBuff(1));
    }

    static Match Start(string row, params string[] others) => Start(row, null, others);

    static Match Start(string row, TableSkillBuff? buff, params string[] others)
    {
        Match match = Heroes.Match(LevelMode.Team, 1, 1, 2, 2);
        TableSkillScriptable.Use([Rows.Make<TableSkill>($"ID=1 CharacterID={Heroes.Hero} {row}"), .. others.Select(Rows.Make<TableSkill>)]);
        TableSkillAnimScriptable.Use(Rows.Make<TableSkillAnim>(Instant), Rows.Make<TableSkillAnim>("ID=3"));
        if (buff is not null) TableSkillBuffScriptable.Use(buff);
        TableCharacterBattleUIScriptable.Use(new TableCharacterBattleUI { ID = Heroes.Hero, SkillID0 = 1 });
        return match.Start();
    }
}
