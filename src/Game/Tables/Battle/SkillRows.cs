using System;
using System.Collections.Generic;

namespace DravGame;

static class SkillRows
{
    /// <summary>Resolves the names in all rows of skills and buffs, one by one, so that an error in one row does not affect the others.</summary>
    public static void Reinit()
    {
        Reinit(TableSkillScriptable.Get()?.GetAllData().Values, static skill => skill.Reinit());
        Reinit(TableSkillBuffScriptable.Get()?.GetAllData().Values, static buff => buff.Reinit());
    }

    static void Reinit<T>(IEnumerable<T>? rows, Action<T> reinit)
    {
        foreach (T row in rows ?? [])
        {
            try
            {
                reinit(row);
            }
            catch (Exception failure)
            {
                MDebug.LogError(failure);
            }
        }
    }
}
