using System.Collections.Generic;
using System.Linq;
using ClientDataBase;
using DravGame.Skill;

namespace DravGame;

/// <summary>Looks for the rows without which a hero stands there helpless. One that is missing leaves no other trace.</summary>
public static class HeroRows
{
    const int Playable = 1;

    /// <summary>A sentence; nothing when the hero has all of them, or is not known at all.</summary>
    public static string? FindFault(int hero)
    {
        if (TableCharacterScriptable.Get()?.GetData(hero) is not { } row) return null;
        string[] faults =
        [
            .. Lacking(row).Distinct().GroupBy(static one => one.Table, static one => one.Key).Select(static table => $"{table.Key}.csv has no row {string.Join(", ", table)}"),
            .. Skills(hero).Where(static skill => skill.WeaponScript != "" && NamedClasses<SkillScriptBase>.Find(skill.WeaponScript) is null)
                .Select(static skill => $"Skill.csv names a WeaponScript {skill.WeaponScript} in row {skill.ID}, which does not exist"),
            .. row.Type != Playable || HasFormulaRows(hero) ? [] : (string[])["tools/heroes has not been run for him"],
        ];
        return faults.Length == 0 ? null : $"{row.Name} cannot do all that he should: {string.Join("; ", faults)}";
    }

    static IEnumerable<(string Table, object Key)> Lacking(TableCharacter hero)
    {
        if (TableCharacterBattleUIScriptable.Get()?.GetData(hero.ID) is not { } own) return [("CharacterBattleUI", hero.ID)];
        return TableReferences.RowsLacking(hero).Concat(TableReferences.RowsLacking(own)).Concat(Skills(hero.ID).SelectMany(Lacking));
    }

    static IEnumerable<(string Table, object Key)> Lacking(TableSkill skill)
    {
        if (TableSkillAnimScriptable.Get()?.GetData(skill.ID) is null) yield return ("SkillAnim", skill.ID);
        if (TableSkillTargetSelectScriptable.Get()?.GetData(skill.ID) is null) yield return ("SkillTargetSelect", skill.ID);
        if (TableSkillUIScriptable.Get()?.GetData(skill.ID) is null) yield return ("SkillUI", skill.ID);
        foreach (var row in TableReferences.RowsLacking(skill)) yield return row;
    }

    /// <summary>Those on the keys.</summary>
    static IEnumerable<TableSkill> Skills(int hero) =>
        TableCharacterBattleUIScriptable.Get()?.GetData(hero) is not { } own ? []
        : Enumerable.Range(0, 4).Select(own.GetSkillID).Select(static skill => TableSkillScriptable.Get()?.GetData(skill)).OfType<TableSkill>();

    /// <summary>They are written all at once, for those whom players can choose.</summary>
    static bool HasFormulaRows(int hero) => TableAISkillScriptable.Get()?.GetData(hero) is not null
        && Skills(hero).All(static skill => TableSkillDescriptionScriptable.Get()?.GetData(skill.ID) is not null);
}
