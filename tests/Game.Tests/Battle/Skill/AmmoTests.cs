using DravGame;
using DravGame.Skill;
using Xunit;

namespace Game.Tests.Battle.Skill;

/// <summary>Magazines of six rounds, in frames of a tenth of a second.</summary>
public sealed class AmmoTests
{
    [Theory]
    [InlineData("RegainDelay=0.5 RegainTime=1", 1, 14, 5)]
    [InlineData("RegainDelay=0.5 RegainTime=1", 1, 17, 6)]
    [InlineData("RegainTime=0.04", 6, 1, 2)]
    [InlineData("RegainTime=0", 6, 1, 6)]
    [InlineData("RegainTime=-1", 6, 50, 0)]
    [InlineData("MaxCount=2.3 RegainTime=0", 1, 1, 2)]
    public void ShotsComeBack(string row, int spent, int frames, int left)
    {
        using var match = Start(row);
        Ammo ammo = AmmoOf(match);
        for (int i = 0; i < spent; i++) Assert.True(ammo.Consume(VFixedPoint.One));
        match.Step(frames);
        Assert.Equal(left, ammo.CurAmmo.ToInt);
    }

    [Fact]
    public void AnEmptyMagazineIsTooHotForAWhile()
    {
        using var match = Start("OverheatPunish=1 RegainTime=0.3");
        Ammo ammo = AmmoOf(match);
        ammo.CurAmmo = Heroes.Fixed(1.5);
        Assert.Equal(1, ammo.CurAmmo.ToInt);
        ammo.Consume(VFixedPoint.One);
        Assert.False(ammo.Consume(VFixedPoint.One));
        match.Step(9);
        Assert.Equal((true, true, 2L), (ammo.IsOverheat(), ammo.IsReloading, ammo.CurAmmo.ToInt));
        match.Step(2);
        Assert.Equal((false, false), (ammo.IsOverheat(), ammo.IsReloading));
    }

    [Fact]
    public void AShorterRegainTimeKeepsItsShare()
    {
        using var match = Start("RegainTime=10");
        SkillCondition skill = Heroes.Of(match, 0).GetSkillByID(1)!;
        Heroes.Of(match, 0).ExchangeSkill(1, 2);
        skill.Ammo!.Consume(VFixedPoint.One);
        skill.Ammo.LeftRegainTime = VFixedPoint.Create(6);
        Heroes.Of(match, 0).Info.Buff[CharacterPropertyType.CDR] = VFixedPoint.Create(50);
        Assert.Equal(3, skill.Ammo.LeftRegainTime.ToFloat, 0.01f);
    }

    static Match Start(string row)
    {
        Match match = Heroes.Match(LevelMode.Team, 1);
        match.Setup.FrameInterval = 100;
        TableSkillScriptable.Use(Rows.Make<TableSkill>($"ID=1 CharacterID={Heroes.Hero} MaxCount=6 {row}"),
            Rows.Make<TableSkill>($"ID=2 CharacterID={Heroes.Hero}"));
        TableCharacterBattleUIScriptable.Use(new TableCharacterBattleUI { ID = Heroes.Hero, SkillID0 = 1, SkillID1 = 2 });
        return match.Start();
    }

    static Ammo AmmoOf(Match match) => Heroes.Of(match, 0).GetSkillByID(1)!.Ammo!;
}
