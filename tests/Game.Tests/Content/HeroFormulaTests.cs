using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Xunit;

namespace Game.Tests.Content;

/// <summary>
/// Checks the table rows that every hero and skill needs and that follow from a formula. Each table keeps them in one file
/// for all heroes. After a new hero, tools/heroes writes these files anew.
/// </summary>
public sealed class HeroFormulaTests : IDisposable
{
    static readonly int[] toNextLevel = [150, 200, 250, 300, 350, 400, 450, 500, 550, 600, 650, 700, 750, 800, 0];

    /// <summary>
    /// By growth level of a hero in a match: the group of talents whose second and third talent are offered. New players have the first of each group.
    /// </summary>
    static readonly Dictionary<int, int> lines = new() { [4] = 1, [7] = 2, [9] = 3, [11] = 4 };

    /// <summary>By growth level of a hero in a match: the cells for two talents that every hero is offered.</summary>
    static readonly Dictionary<int, string> common = new()
    {
        [13] = "T,99110,99120,99110,99120,Talent_Health,Talent_Speed", [15] = "T,99210,99220,99210,99220,Talent_Strength,Talent_Energy",
    };

    public HeroFormulaTests()
    {
        // Other tests may have left rows of their own in the tables.
        StaticState.Reset();
        TableContent.Current = new TableContent(ContentFolder.Path);
    }

    public void Dispose() => StaticState.Reset();

    [Fact]
    public void RowsThatFollowAFormulaAreThoseOfAllHeroes()
    {
        List<TableCharacter> heroes = [.. TableCharacterScriptable.Heroes.OrderBy(static row => row.ID)];
        List<TableSkill> skills =
            [.. TableSkillScriptable.Get()!.GetAllData().Values.Where(static row => row.ButtonSprite != "").OrderBy(static row => row.ID)];

        Compare("CharacterDescription", "label,,text", "Name,ID,FirstName", heroes.Select(static hero => Line(hero.Name, hero.ID, hero.ID)));
        Compare("SkillDescription", "label,,text,text", "Name,ID,DisplayName,Description",
            skills.Select(static skill => Line(skill.Name, skill.ID, skill.ID * 100, skill.ID * 100 + 1)));
        Compare("AISkill", "label,,slot,,,from growth level,,,order,,,",
            "Name,ID,Skill1,Skill2,Skill3,SkillLimitLevel1,SkillLimitLevel2,SkillLimitLevel3,Priority0,Priority1,Priority2,Priority3",
            heroes.Select(static hero => Line(hero.Name, hero.ID, 2, 3, 4, 1, 1, 1, 1, 2, 3, 4)));
        Compare("CharacterUltCharge1", "label,,energy per second,per point of damage,per point of damage taken,per kill,per assist,per point of damage,per kill",
            "Name,ID,Time,DamagePlayer,Harm,KillPlayer,Assist,DamageMonster,KillMonster",
            heroes.Select(static hero => Line(hero.Name, hero.ID, 0.8, 0.006, 0.004, 6, 3, 0.003, 2)));
        Compare("IOExp1", "hero x 1000 + level,,,experience to the next level,total,experience for a kill,more health,more damage,offers two talents,,,,,,",
            "ID,CharID,Level,LevelupExp,SumExp,ExpDrop,VIT,AD,KeyChoice,ChoiceBuff1,ChoiceBuff2,ChoiceBuffInfo1,ChoiceBuffInfo2,ChoiceBuffIcon1,ChoiceBuffIcon2",
            heroes.SelectMany(static hero => Levels(hero.ID)));
        Compare("IOCharGrowth", "label,hero x 1000 + level,,,ring under the hero,,", "CharName,ID,CharID,Level,HaloResource,HaloColor,HaloScale",
            heroes.SelectMany(static hero => toNextLevel.Select((_, i) => Halo(hero, i))));
    }

    /// <summary>A match that offered a talent which the player already has would leave no real choice.</summary>
    [Fact]
    public void NoMatchOffersTalentsThatNewPlayersHave()
    {
        var levels = ((TableIOExpScriptable)ClientDataBaseManager.Get().GetOrCreateTable("IOExp1")!).GetAllData().Values;
        Assert.All(TableCharacterScriptable.Heroes, hero => Assert.Empty(
            HeroDesk.TalentsOf(new PlayerRecord(), hero.ID, 1).Select(static talent => TableTalentNewScriptable.Get()!.GetData(talent)!.BuffID)
                .Intersect(levels.Where(level => level.CharID == hero.ID).SelectMany(static level => new[] { level.ChoiceBuff1, level.ChoiceBuff2 }))));
    }

    /// <summary>Of each pair only one talent counts, so that nobody should have one and be offered the other.</summary>
    [Theory]
    [InlineData(1707100, 15170410)]
    [InlineData(1599410, 1599420)]
    [InlineData(1999320, 1999410)]
    [InlineData(2309200, 15230520)]
    [InlineData(2607200, 2607100)]
    [InlineData(2699330, 2699130)]
    public void TalentsThatExcludeOneAnotherAreOfferedTogether(params int[] pair) =>
        Assert.Contains(((TableIOExpScriptable)ClientDataBaseManager.Get().GetOrCreateTable("IOExp1")!).GetAllData().Values,
            level => pair.Order().SequenceEqual(new[] { level.ChoiceBuff1, level.ChoiceBuff2 }.Order()));

    /// <summary>Returns the row of the ring under a hero at growth level i + 1: six pictures in five colours, larger with each level.</summary>
    static string Halo(TableCharacter hero, int i) => Line(hero.Name, hero.ID * 1000 + i + 1, hero.ID, i + 1,
        $"eff_Halo_0{i * 6 / toNextLevel.Length + 1}", Math.Min(i * 6 / toNextLevel.Length, 4), 1 + 0.05m * i);

    static IEnumerable<string> Levels(int hero) => toNextLevel.Select((next, i) =>
        Line(hero * 1000 + i + 1, hero, i + 1, next, toNextLevel[..i].Sum(), 160 + 10 * i, 4 * i, 4 * i) + "," + Talents(hero, i + 1));

    static string Talents(int hero, int level)
    {
        if (!lines.TryGetValue(level, out int line)) return common.GetValueOrDefault(level, ",,,,,,");
        TableTalentNew first = Talent(hero, line, 2), second = Talent(hero, line, 3);
        return Line("T", first.BuffID, second.BuffID, first.TalentInfo, second.TalentInfo, first.TalentIcon, second.TalentIcon);
    }

    static TableTalentNew Talent(int hero, int line, int place) => TableTalentNewScriptable.Get()!.GetAllData().Values.Single(row =>
        row.BelongCharacter == hero && row.TalentGroupID == line && row.TalentID == place);

    static string Line(params object[] cells) => string.Join(',', cells.Select(static cell =>
        Convert.ToString(cell, CultureInfo.InvariantCulture) is var text && text!.Contains(',') ? $"\"{text}\"" : text));

    static void Compare(string table, string remark, string columns, IEnumerable<string> rows)
    {
        string path = Path.Combine(ContentFolder.Path, "tables", "heroes", table + ".csv");
        string wanted = string.Join('\n', [remark, columns, .. rows, ""]);
        if (Environment.GetEnvironmentVariable("WRITE_HEROES") is not null) File.WriteAllText(path, wanted);
        Assert.True(File.ReadAllText(path) == wanted, $"{table}.csv lacks rows; tools/heroes writes them");
    }
}
