using System.Collections.Generic;
using System.Linq;
using ClientDataBase;

namespace DravGame;

/// <summary>Looks for the rows without which a hero stands there helpless. A table file that is missing leaves no other trace.</summary>
public static class HeroRows
{
    /// <summary>A sentence; nothing when the hero has all of them, or is not known at all.</summary>
    public static string? FindFault(int hero)
    {
        if (TableCharacterScriptable.Get()?.GetData(hero) is not { } row) return null;
        string[] tables = [.. Lacking(row).Distinct()];
        return tables.Length == 0 ? null
            : $"{row.Name} cannot do all that he should: rows are missing in {string.Join(", ", tables)}. Look for these files in his folder of the tables.";
    }

    static IEnumerable<string> Lacking(TableCharacter hero)
    {
        if (TableCharacterBattleUIScriptable.Get()?.GetData(hero.ID) is not { } own) return ["CharacterBattleUI"];
        IEnumerable<int> skills = Enumerable.Range(0, 4).Select(own.GetSkillID).Where(static skill => skill > 0);
        return TableReferences.TablesLacking(hero).Concat(TableReferences.TablesLacking(own)).Concat(skills.SelectMany(Lacking));
    }

    static IEnumerable<string> Lacking(int skill)
    {
        if (TableSkillScriptable.Get()?.GetData(skill) is not { } row) yield break;
        if (TableSkillAnimScriptable.Get()?.GetData(skill) is null) yield return "SkillAnim";
        if (TableSkillTargetSelectScriptable.Get()?.GetData(skill) is null) yield return "SkillTargetSelect";
        if (TableSkillUIScriptable.Get()?.GetData(skill) is null) yield return "SkillUI";
        foreach (string table in TableReferences.TablesLacking(row)) yield return table;
    }
}
