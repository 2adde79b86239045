using System;
using DravGame;

namespace Game.Tests.Battle;

/// <summary>Rows of the buff table for tests.</summary>
static class BuffRows
{
    /// <summary>Replaces all rows of the buff table.</summary>
    public static void Use(params TableSkillBuff[] rows)
    {
        TableSkillBuffScriptable.Use(rows);
        Array.ForEach(rows, static row => row.Reinit());
    }

    /// <param name="effect">Type, formula, factor and the attribute that changes, as in "CharMod Delta 10 AD".</param>
    public static TableSkillBuff Row(int id, double time, string effect = "")
    {
        string[] words = effect.Split(' ');
        return new TableSkillBuff
        {
            ID = id,
            BuffTime = Heroes.Fixed(time),
            EffectType = words[0],
            AttributeEffectFomula = words.Length > 1 ? (int)Enum.Parse<EffectModifyFormula>(words[1]) : 0,
            AttributeEffectFactor = words.Length > 2 ? Heroes.Fixed(double.Parse(words[2])) : default,
            EffectInfo = words.Length > 3 ? words[3] : "",
        };
    }
}
