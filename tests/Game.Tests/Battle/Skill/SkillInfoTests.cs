using System;
using DravGame;
using DravGame.Framework;
using DravGame.Skill;
using Xunit;
using static DravGame.SkillPropertyType;

namespace Game.Tests.Battle.Skill;

public sealed class SkillInfoTests : IDisposable
{
    readonly LogLines log = [];
    readonly CharacterInfo owner = new();

    public SkillInfoTests()
    {
        var rifle = new TableSkill
        {
            ID = 1, MinDamage = Number(100), StdDamage = Number(200), MaxCount = Number(2.5f), BuffID = [7, 8], NeedMod = true,
            AffectAttribute1 = "StdDamage", PlusAttribute1 = "AD", PlusRatio1 = Number(10),
        };
        TableSkillScriptable.Use(rifle, new TableSkill { ID = 2 });
        rifle.Reinit();
        TableSkillAnimScriptable.Use(new TableSkillAnim { ID = 1, AtkFrm0 = Number(0.5f), AtkFrm1 = Number(1), AtkFrm5 = Number(3) });
        TableCharacterAttributesScriptable.Use(new TableCharacterAttributes { Name = "MaxCount", IsINT = true, MaxValue = Number(6) });
        PropertyDefine.Reload();
    }

    public void Dispose()
    {
        log.Dispose();
        StaticState.Reset();
    }

    static VFixedPoint Number(float value) => VFixedPoint.Create(value);

    [Fact]
    public void TheNumbersAreTheSumOfTheirLayersAndGrowWithTheOwner()
    {
        SkillInfo skill = SkillInfo.Create(owner, 1)!;
        Assert.Equal(Number(100), skill.MinDamage);
        skill.Buff[MinDamage] = Number(20);
        skill.Mod![MinDamage] = Number(3);
        Assert.Equal((Number(123), VFixedPoint.Zero), (skill.MinDamage, skill.AOEr));

        Assert.Equal(Number(200), skill.StdDamage);
        owner[CharacterPropertyType.AD] = Number(5);
        Assert.Equal(Number(300), skill.StdDamage);

        // The table of attributes limits MaxCount, the rounds in a magazine, to whole numbers of at most 6.
        Assert.Equal(Number(2), skill.MaxCount);
        skill.Buff[MaxCount] = Number(9);
        Assert.Equal(Number(6), skill.MaxCount);

        skill.BuffIDs[0] = 9;
        skill.Reload(skill.Define);
        Assert.Equal([7, 8], skill.BuffIDs);
    }

    [Theory]
    [InlineData(1, 0, 0.5f), InlineData(1, 1, 1), InlineData(1, 2, 0), InlineData(1, 5, 3), InlineData(1, 6, 0), InlineData(1, -1, 0)]
    [InlineData(2, 0, 0), InlineData(2, 1, 0)]
    public void TheRowOfTheAnimationTellsTheAttackFrames(int skill, int frame, float time) =>
        Assert.Equal(Number(time), SkillInfo.Create(owner, skill)!.GetAttackFrame(frame));

    [Fact]
    public void ASkillInfoNeedsARowAndAnOwner()
    {
        Assert.Null(SkillInfo.Create(owner, 3));
        Assert.Null(SkillInfo.Create(null, 1));
        Assert.Equal(["CreateSkillInfo, Skill ID Mismatch : 3", "CreateSkillInfo, characterInfo is null: 1"], log);
    }
}
