/*
 * Ties talent names to effects on hits, takedowns and ammo; the last two act only while the caster
 * has the matching talent buff.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class DuelistTalents : BuffFamily
{
    const int Revolver = 2301, RushHour = 2303, CleanSlate = 15230610, EmptyThreat = 15230620, Running = 15230621;

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS2315A"] = Dealt(Of(Revolver, 2302), Give(Victim, 2315101)),
        ["GS2315B"] = Plain,
        ["SGS_Booyah_Yellow_1"] = Takedown(Reload),
        ["SGS_Booyah_Yellow_2"] = static () => new HookScript { AmmoChanged = RunWhenEmpty },
    };

    static void Reload(BaseBuffScript buff)
    {
        if (buff.Caster is not { } caster || caster.FindBuff(CleanSlate) is null) return;
        caster.GetSkillByID(Revolver)?.Ammo?.Reset(true);
        caster.GetSkillByID(RushHour)?.Ammo?.Reset(true);
    }

    static void RunWhenEmpty(BaseBuffScript buff, int slot, VFixedPoint change)
    {
        if (buff.Caster?.FindBuff(EmptyThreat) is null) return;
        // The slot is not checked, so a change in any slot leads here, and the revolver's own
        // rounds decide. A carrier without that skill or its ammo is treated as not empty and
        // loses the buff.
        if (buff.Target.GetSkillByID(Revolver)?.Ammo is { } rounds && rounds.CurAmmo == VFixedPoint.Zero) buff.AddBuff(buff.Target, Running);
        else buff.RemoveBuff(buff.Target, Running);
    }
}
