using System;
using System.Globalization;
using DravGame.Skill;

namespace DravGame;

// Fills values into the descriptions of skills.
public sealed partial class GeniusMgr
{
    /// <summary>
    /// Replaces placeholders in the description of a skill by its current values for the player's hero: "#StdDamage#" is an attribute of
    /// the skill, "#0-BuffTime#" belongs to its first buff. Unknown placeholders stay.
    /// </summary>
    public static string ReplaceSkillDetail(string str, int skillID)
    {
        string[] parts = str.Split('#');
        if (parts.Length < 2 || BattleEngine.Current?.GetFocusedCharacter() is not { Alive: true } hero
            || (hero.GetSkillByID(skillID)?.Info ?? SkillInfo.Create(hero.Info, skillID)) is not { } skill) return str;
        for (int i = 1; i < parts.Length; i += 2)
            if (ValueOf(hero, skill, parts[i]) is { } value) str = str.Replace($"#{parts[i]}#", value);
        return str;
    }

    static string? ValueOf(Character hero, SkillInfo skill, string asked)
    {
        string[] words = asked.Split('-');
        if (words.Length == 1) return Whole(skill.GetPropertyValue(asked.Replace(" ", "")).ToInt);
        if (words.Length > 2 || !int.TryParse(words[0], out int place) || (uint)place >= (uint)skill.BuffIDs.Length
            || BuffMgr.GetBuffInfo(skill.BuffIDs[place]) is not { } buff) return null;
        BuffMgr buffs = hero.Engine.BuffMgr;
        return words[1] switch
        {
            "BuffTime" => Whole(Math.Abs(buffs.CalcBuffDuraion(hero, buff).ToInt)),
            "AttributeEffectFactor" => Whole(buff.EffectParams is [var first, ..] ? Math.Abs(buffs.CalcBuffValue(hero, first).ToInt) : 0),
            _ => null,
        };
    }

    static string Whole(long number) => number.ToString(CultureInfo.InvariantCulture);
}
