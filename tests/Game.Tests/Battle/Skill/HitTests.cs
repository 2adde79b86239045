using DravGame;
using DravGame.Skill;
using Xunit;

namespace Game.Tests.Battle.Skill;

/// <summary>Single hits of a skill on an enemy with 100 health who stands five units ahead.</summary>
public sealed class HitTests
{
    [Theory]
    [InlineData(0.25, 1, false, 55)]
    [InlineData(1.5, 1, false, 100)]
    [InlineData(-1, 0.5, false, 20)]
    [InlineData(0.25, 0.5, true, 150)]
    public void DamageLiesBetweenLeastAndFull(double range, double ratio, bool isHeadshot, int expected)
    {
        using var match = Start("MinDamage=40 StdDamage=100 HeadshotDamage=300");
        var damage = new Damage();
        var statics = new DamageStatics { RangeRatio = Heroes.Fixed(range), IsHeadshot = isHeadshot };
        SkillOf(match).Script.GenerateDamage(ref damage, Heroes.Of(match, 1), statics, Heroes.Fixed(ratio));
        Assert.Equal((expected, isHeadshot, statics.RangeRatio * Heroes.Fixed(ratio)), (damage.Amount.ToInt, damage.IsCritical, damage.DamageRange));
    }

    [Fact]
    public void AShieldOfTheVictimsSideTakesTheHit()
    {
        using var match = Start("StdDamage=30");
        Character victim = Heroes.Of(match, 1), shield = Shield(match, 2), other = Shield(match, 1);
        Hit(match);
        Assert.Equal((100, 70, 100), (victim.CurrHP.ToInt, shield.CurrHP.ToInt, other.CurrHP.ToInt));
    }

    /// <summary>The rows hold: the damage of a skill (below 0: healing), and the health of a victim with 60 and of a thief with 10 after it.</summary>
    [Theory]
    [InlineData(40, 40, 20), InlineData(-40, 100, 10)]
    public void LifeIsStolenFromWhatWasReallyDealt(int damage, int left, int own)
    {
        using var match = Start($"StdDamage={damage}");
        Character thief = Heroes.Of(match, 0), victim = Heroes.Of(match, 1);
        SkillOf(match).Info.Buff[SkillPropertyType.LFS] = VFixedPoint.Create(50);
        victim.Info.Buff[CharacterPropertyType.RS] = VFixedPoint.Create(50);
        (victim.CurrHP, thief.CurrHP) = (VFixedPoint.Create(60), VFixedPoint.Create(10));
        Hit(match);
        Assert.Equal((left, own), (victim.CurrHP.ToInt, thief.CurrHP.ToInt));
    }

    [Fact]
    public void AShotGivesItsCasterAwayAsTheMapWantsIt()
    {
        using var match = Start("ExposeDist=14");
        match.Engine.MapConfig = new TableMap { ExposeOpen = true, ForceVisibleOpen = true };
        TableSkillBuffScriptable.Use(Rows.Make<TableSkillBuff>("ID=10 BuffTime=1 BuffState=Expose MaxStackTimes=1"));
        TableSkillBuffScriptable.Get()!.GetData(10)!.Reinit();
        Character caster = Heroes.Of(match, 0);
        var script = (SkillScriptBase)SkillOf(match).Script;
        caster.TurnOnState(CharacterStateType.Silenced, VFixedPoint.One);
        script.ExposeCheck();
        Assert.False(caster.IsStatsActive(CharacterStateType.ForceVisible));
        caster.TurnOffState(CharacterStateType.Silenced);
        script.ExposeCheck();
        Assert.Equal(14, caster.GetBuffState<ExposeState>(CharacterStateType.Expose)!.ExposeDist.ToInt);
        Assert.Equal((true, 1), (caster.IsStatsActive(CharacterStateType.ForceVisible),
            caster.GetBuffState<ForceVisibleState>(CharacterStateType.ForceVisible)!.CampMask));
        match.Step(60);
        Assert.Equal((0, 0), (caster.GetBuffState<ExposeState>(CharacterStateType.Expose)!.ExposeDist.ToInt,
            caster.GetBuffState<ForceVisibleState>(CharacterStateType.ForceVisible)!.CampMask));
    }

    static Match Start(string row)
    {
        Match match = Heroes.Match(LevelMode.Team, 1, 2);
        TableSkillScriptable.Use(Rows.Make<TableSkill>($"ID=1 CharacterID={Heroes.Hero} {row}"));
        match.Start();
        Heroes.Of(match, 1).SetPosition(new VInt3(0, 0, 5));
        return match;
    }

    static SkillCondition SkillOf(Match match) => Heroes.Of(match, 0).GetSkillByID(1)!;

    static Character Shield(Match match, int camp)
    {
        Character shield = match.Engine.CharacterMgr.Spawn(Heroes.Summon, camp, CharacterType.Shield, new VInt3(0, 0, 3), VInt3.forward, false)!;
        (shield.Info.Define.BodyRadius, shield.Info.Define.Height) = (VFixedPoint.One, VFixedPoint.Two);
        return shield;
    }

    static void Hit(Match match)
    {
        Character caster = Heroes.Of(match, 0), victim = Heroes.Of(match, 1);
        match.Engine.SkillMgr.ExecuteDamage(caster, victim, SkillOf(match),
            new DamageStatics { FromPosition = caster.EyePos, TargetPosition = victim.EyePos, RangeRatio = VFixedPoint.One });
    }
}
