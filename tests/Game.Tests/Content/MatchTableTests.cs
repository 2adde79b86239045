using System;
using System.IO;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Xunit;

namespace Game.Tests.Content;

/// <summary>Checks what the code of a match relies on in the shipped tables.</summary>
public sealed class MatchTableTests : IDisposable
{
    readonly LogLines log = [];

    public MatchTableTests() => TableContent.Current = new TableContent(ContentFolder.Path);

    public void Dispose()
    {
        log.Dispose();
        StaticState.Reset();
    }

    [Fact]
    public void EveryMapHasItsModeItsExperienceAndItsPicture()
    {
        var maps = TableMapScriptable.Get()!;
        Assert.All([1, 15], id => Assert.True(maps.Containes(id)));
        foreach (var map in maps.GetAllData().Values)
        {
            var mode = TableMapUIScriptable.Get()!.GetData(map.MapMode)!;
            Assert.Equal(4, mode.FogOfWar.Length);
            Assert.InRange(mode.ExpRule, 1, 3);
            Assert.All([map.Description, .. map.ModeTeachID], text => Assert.True(StringMgr.Contains(eStringTypeEnum.Map, text), $"text {text}"));
            Assert.True(map is { CampCount: > 0, MaxPlayerPerCamp: > 0, LogicScene: not "", AIString: not "" }, map.Name);
            Assert.Equal(map.MapScript != "RepeatOccupy", map.EndTime > 0);
            // Rooms show the pictures of the maps that they offer.
            Assert.True(!map.isOpen || File.Exists(Path.Combine(ContentFolder.Path, "sprites", "Maps", map.LogicScene + ".xml")), map.Name);
        }
        Assert.Empty(log);
    }

    [Fact]
    public void LevelsAndConstantsHaveNoGap()
    {
        Assert.Equal(Enumerable.Range(1, 15), TableIOLootRatioScriptable.Get()!.GetAllData().Keys);
        Assert.Equal(Enumerable.Range(-14, 29), TableIOLevelSubScriptable.Get()!.GetAllData().Keys);
        Assert.All([1, 2, 3, 4, 5, 11, 12, 24], id => Assert.True(TableAIConstantScriptable.Get()!.Containes(id)));
        var constants = typeof(GameConst).GetFields().Select(field => field.GetValue(null)).SelectMany(value => value as Constant[] ?? [(value as Constant)!]);
        Assert.Empty(TableConstantScriptable.Get()!.GetAllData().Keys.Except(constants.Where(constant => constant is not null)
            .Select(constant => constant.Row)));
        Assert.True(TableIOVariableBalanceScriptable.Get()!.Containes(0));
        // Whoever leads gets the leader's buff, with any hero.
        Assert.All(TableIOVariableBalanceScriptable.Get()!.GetAllData().Values, static row => Assert.True(row.FirstBuffId > 0));
        Assert.True(TableBattleAudioScriptable.Get()!.Containes(0));
        // Computer heroes have AI level 1 in debug levels, and AI level 2 when they replace a player who has left.
        Assert.All([1, 2], level => Assert.True(TableAILevelScriptable.Get()!.GetData(level)!.AttackInterval > 0));
        Assert.Empty(log);
    }

    /// <summary>A computer hero tries the skill with the highest priority number first and ends its search at slot 1, its weapon.</summary>
    [Fact]
    public void ComputerHeroesTryEverySkillBeforeTheirWeapon()
    {
        foreach (var hero in TableAISkillScriptable.Get()!.GetAllData().Values)
        {
            Assert.Equal(1, hero.Priority0);
            Assert.Equal([2, 3, 4], new[] { hero.Priority1, hero.Priority2, hero.Priority3 }.Order());
        }
        Assert.Empty(log);
    }

    /// <summary>Whoever takes out a player with good equipment gets a new piece of a given colour and level.</summary>
    [Fact]
    public void EquipmentOfEachColourHasFiveLevels()
    {
        var pieces = TableItemInBattleScriptable.Get()!.GetAllData().Values.Where(static row => row.IsRuneStone).ToLookup(static row => row.Color, static row => row.Level);
        Assert.All(Enumerable.Range(1, 6), colour => Assert.Equal([1, 2, 3, 4, 5], pieces[colour].Distinct().Order()));
    }

    [Fact]
    public void HealthPacksCanBeTaken()
    {
        var pack = TableItemInBattleScriptable.Get()!.GetData(9)!;
        Assert.True(pack is { IsHPBag: true, IsAbsorbed: true, ModelTemplate: not "", ScaleX: > 0, ScaleY: > 0, ScaleZ: > 0 });
        Assert.Empty(log);
    }

    [Fact]
    public void WhoeverUsesAnItemIsSeenAndHeard()
    {
        eItemType[] kinds = [eItemType.HpBag, eItemType.Rune, eItemType.Props];
        foreach (TableItemInBattle item in TableItemInBattleScriptable.Get()!.GetAllData().Values.Where(item => kinds.Contains(item.Type)))
        {
            int[] cues = item.BuffIDs is [> 0, ..] buffs
                ? Array.ConvertAll(buffs, static buff => TableSkillBuffScriptable.Get()!.GetData(buff)!.CmtID)
                : [TableSkillScriptable.Get()!.GetData(item.SkillID)!.StartCMT];
            Assert.All(cues, cue => Assert.True(cue > 0, item.Name));
        }
    }
}
