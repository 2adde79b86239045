using System.Collections.Generic;
using System.IO;
using System.Linq;
using ClientDataBase;
using DravGame.Skill;
using Engine.Content;

namespace DravGame;

/// <summary>Reports table rows and files that a hero needs but that do not exist. The game gives no other message about them.</summary>
public static class HeroRows
{
    /// <summary>Returns a sentence about what the hero lacks; null when nothing is missing, or when there is no such hero.</summary>
    public static string? FindFault(int hero)
    {
        if (TableCharacterScriptable.Get()?.GetData(hero) is not { } row) return null;
        var lacking = Lacking(row).Distinct().ToList();
        string[] faults =
        [
            .. lacking.Where(static one => one.Column == "").GroupBy(static one => one.Table, static one => one.Name)
                .Select(static table => $"{table.Key}.csv has no row {string.Join(", ", table)}"),
            .. lacking.Where(static one => one.Column != "").Select(static one => $"{one.Table}.csv names a {one.Column} that does not exist: {one.Name}"),
            .. row.Type != (int)CharacterType.Player || HasFormulaRows(hero) ? [] : (string[])["tools/heroes has not been run for him"],
        ];
        return faults.Length == 0 ? null : $"{row.Name} is incomplete: {string.Join("; ", faults)}";
    }

    /// <summary>Returns the missing table rows of the hero, for which Column is empty, and the cells that name a class or file that does not exist.</summary>
    static IEnumerable<(string Table, string Column, object Name)> Lacking(TableCharacter hero)
    {
        if (TableCharacterBattleUIScriptable.Get()?.GetData(hero.ID) is not { } own) return [("CharacterBattleUI", "", hero.ID)];
        return Lacking("Character", hero).Concat(Lacking("CharacterBattleUI", own))
            .Concat(TableSkinScriptable.Get()?.GetData(hero.OriginalSkinID) is { } skin ? Lacking("Skin", skin) : [])
            .Concat(Skills(hero.ID).SelectMany(Lacking));
    }

    static IEnumerable<(string Table, string Column, object Name)> Lacking(TableSkill skill)
    {
        if (TableSkillAnimScriptable.Get()?.GetData(skill.ID) is null) yield return ("SkillAnim", "", skill.ID);
        if (TableSkillTargetSelectScriptable.Get()?.GetData(skill.ID) is null) yield return ("SkillTargetSelect", "", skill.ID);
        if (TableSkillUIScriptable.Get()?.GetData(skill.ID) is null) yield return ("SkillUI", "", skill.ID);
        if (skill.WeaponScript != "" && NamedClasses<SkillScriptBase>.Find(skill.WeaponScript) is null)
            yield return ("Skill", nameof(skill.WeaponScript), skill.WeaponScript);
        foreach (var one in Lacking("Skill", skill)) yield return one;
        if (TableSkillDescriptionScriptable.Get()?.GetData(skill.ID) is not { } texts) yield break;
        foreach (var one in Lacking("SkillDescription", texts)) yield return one;
    }

    static IEnumerable<(string Table, string Column, object Name)> Lacking(string table, TableClassBase row) =>
        TableReferences.Lacking(row, Exists).Select(one => one.Table is { } other ? (other, "", one.Name) : (table, one.Column, one.Name));

    /// <summary>Returns whether a file exists. Only templates are checked: a missing picture is visible in the game.</summary>
    static bool Exists(TableAsset kind, string name) => kind != TableAsset.Template || Store.Load<SceneObject>(Path.ChangeExtension(name, null)) is not null;

    /// <summary>Returns the skills in the hero's four slots.</summary>
    static IEnumerable<TableSkill> Skills(int hero) =>
        TableCharacterBattleUIScriptable.Get()?.GetData(hero) is not { } own ? []
        : Enumerable.Range(0, 4).Select(own.GetSkillID).Select(static skill => TableSkillScriptable.Get()?.GetData(skill)).OfType<TableSkill>();

    /// <summary>Returns whether the hero has the rows that tools/heroes generates for each playable hero.</summary>
    static bool HasFormulaRows(int hero) => TableAISkillScriptable.Get()?.GetData(hero) is not null
        && Skills(hero).All(static skill => TableSkillDescriptionScriptable.Get()?.GetData(skill.ID) is not null);
}
