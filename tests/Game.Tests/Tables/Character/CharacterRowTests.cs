using System;
using System.Linq;
using DravGame;
using DravGame.Framework;
using Xunit;

namespace Game.Tests.Tables;

public sealed class CharacterRowTests : IDisposable
{
    readonly LogLines log = [];

    public void Dispose()
    {
        log.Dispose();
        StaticState.Reset();
    }

    [Theory]
    [InlineData("", CharacterScriptType.Default, 0)]
    [InlineData("monster", CharacterScriptType.Monster, 0)]
    [InlineData("turret_x", CharacterScriptType.Default, 1)]
    public void TheScriptNamesTheCategory(string script, CharacterScriptType category, int complaints)
    {
        var row = Unit(new() { ID = 5, CharacterScript = script });
        Assert.Equal(category, row.GetCategoryType());
        Assert.Equal(category, row.GetCategoryType());
        Assert.Equal(complaints, log.Count(line => line == "Character type mismatch 5"));
    }

    [Theory]
    [InlineData("VIT", "HPMax", "SPD_Mod", "SPD", 2)]
    [InlineData("vit", "hpmax", "HPMax", "SPD", 2)]
    [InlineData("VIT", "HPMax", "", "SPD", 1)]
    [InlineData("VIT", "HPMax", "HPMax", "VIT", 1)]
    [InlineData("VIT", "VIT", "AD", "AP", 1)]
    [InlineData("VIT", "HPMax", "AD", "HPMax", 1)]
    public void FormulasNeverGoInACircle(string source1, string affected1, string source2, string affected2, int kept)
    {
        var row = Unit(new()
        {
            PlusAttribute1 = source1, AffectAttribute1 = affected1, PlusRatio1 = VFixedPoint.One,
            PlusAttribute2 = source2, AffectAttribute2 = affected2, PlusRatio2 = VFixedPoint.Two,
        });
        Assert.Equal(kept, row.GetPropertyFormulas().Count);
        Assert.Equal(row.GetPropertyFormulas().ToDictionary(f => f.Value.Source, f => f.Key), row.GetPropertyCalcOrder());
    }

    [Fact]
    public void SlotsComeFromTheBattleInterface()
    {
        var row = Unit(new() { ID = 1 });
        TableSkillScriptable.Use(new() { ID = 103, CharacterID = 1 }, new() { ID = 401, CharacterID = 4 }, new() { ID = 101, CharacterID = 1 });
        TableCharacterBattleUIScriptable.Use(new TableCharacterBattleUI { ID = 1, SkillID0 = 101, SkillID2 = 103 });

        Assert.Equal([103, 101], row.Skills.Select(skill => skill.ID));
        Assert.Equal([(101, 1), (103, 3)], row.SlotMapping.Select(slot => (slot.Key, slot.Value)));
        Assert.Empty(Unit(new() { ID = 2 }).SlotMapping);
    }

    static TableCharacter Unit(TableCharacter row)
    {
        TableCharacterScriptable.Use(row);
        return row;
    }
}
