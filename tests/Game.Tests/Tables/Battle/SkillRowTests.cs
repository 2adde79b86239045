using System;
using DravGame;
using DravGame.Framework;
using DravGame.Skill;
using Xunit;

namespace Game.Tests.Tables.Battle;

public sealed class SkillRowTests : IDisposable
{
    public void Dispose() => StaticState.Reset();

    [Fact]
    public void ASkillGrowsWithTheAttributesThatBothTablesKnow()
    {
        var row = new TableSkill
        {
            PlusAttribute1 = "ad", AffectAttribute1 = "stddamage", PlusRatio1 = VFixedPoint.One,
            PlusAttribute2 = "Luck", AffectAttribute2 = "MinDamage",
            PlusAttribute3 = "AD", AffectAttribute3 = "8",
            WeaponScript = "nobody",
        };
        TableSkillScriptable.Use(row);

        row.Reinit();
        row.Reinit();

        var growth = Assert.Single(row.SkillGrowth);
        Assert.Equal((int)SkillPropertyType.StdDamage, growth.Key);
        Assert.Equal(((int)CharacterPropertyType.AD, VFixedPoint.One), growth.Value);
        Assert.Equal(typeof(SkillScriptBase), row.GetScriptType());
    }

    /// <summary>Skill tables that come from a server have 70 columns. With one more column in the class their rows would be refused.</summary>
    [Fact]
    public void SkillTablesFromAServerHaveSeventyColumns()
    {
        var skills = new TableSkillScriptable();
        string row = new(',', 69);
        skills.LoadGameTable($"{row}\n{row}\n,5{row[1..]}");
        Assert.Equal([5], skills.GetAllData().Keys);
    }

    [Fact]
    public void ABuffKeepsTheEffectsThatNameAType()
    {
        var row = Buff(new()
        {
            EffectType = "dot", EffectInfo1 = "SPD", EffectType2 = "CharMod", EffectInfo2 = "ED",
            BuffState = "Disarm;blind", BuffAffectAreaShape = "rect"
        });
        row.Reinit();
        Assert.Equal([BuffActionType.DOT, BuffActionType.CharMod], Array.ConvertAll(row.EffectParams, effect => effect.Type));
        Assert.Equal("ED", row.EffectParams[1].ArgStr);
        Assert.Equal([CharacterStateType.Disarm, CharacterStateType.Blind], row.SpecialStates);
        Assert.Equal(SkillAoeShapeType.Rect, row.TriggerType);

        var plain = Buff(new());
        plain.Reinit();
        Assert.Empty(plain.EffectParams);
        Assert.Empty(plain.SpecialStates);
    }

    [Theory]
    [InlineData(2, 2, true)]
    [InlineData(0, 3, true)]
    [InlineData(3, 0, false)]
    [InlineData(2, 3, false)]
    public void ABuffChangesTheSkillOfOneSlot(int first, int second, bool allowed)
    {
        var row = Buff(new() { ID = 7, EffectType = "SlotMod", EffectArg0 = first, EffectType1 = "SlotMod", EffectArg1 = second });
        if (allowed) row.Reinit();
        else Assert.EndsWith("id = 7", Assert.Throws<ArgumentException>(row.Reinit).Message);
    }

    [Fact]
    public void ABuffRefusesUnknownNames()
    {
        Assert.Throws<ArgumentException>(Buff(new() { BuffState = "Disarm;" }).Reinit);
        Assert.Throws<ArgumentException>(Buff(new() { EffectType = "1" }).Reinit);
        Assert.Throws<ArgumentException>(Buff(new() { BuffAffectAreaShape = "ring" }).Reinit);
    }

    /// <summary>Otherwise each hit that gives the buff would fail in the middle of a match.</summary>
    [Fact]
    public void ABuffWithAnUnknownNameDoesNothingAndSparesTheOthers()
    {
        TableSkillBuff wrong = new() { ID = 1, EffectType = "CharMd", BuffState = "Blind" }, right = new() { ID = 2, BuffState = "Blind" };
        TableSkillBuffScriptable.Use(wrong, right);
        SkillRows.Reinit();
        Assert.Empty(wrong.EffectParams);
        Assert.Empty(wrong.SpecialStates);
        Assert.Equal([CharacterStateType.Blind], right.SpecialStates);
    }

    static TableSkillBuff Buff(TableSkillBuff row)
    {
        TableSkillBuffScriptable.Use(row);
        return row;
    }
}
