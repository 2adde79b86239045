/*
 * Maps script names to factories of buff scripts. Most entries chain conditions and actions that
 * run in order on a hit dealt or taken, so a condition must precede the actions it guards.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class BreacherBuffs : BuffFamily
{
    /// <summary>
    /// Each read builds a new dictionary. The scripts of one factory share its rule, so words must
    /// not keep state for a single buff. With an argument of 0.2, Scale leaves 20% of the damage,
    /// Soften 80%.
    /// </summary>
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS411A"] = Taken(IsWithin(Arg(0)), Scale(Arg(1))),
        ["GS411B"] = Taken(IsBeyond(Arg(0)), Scale(Arg(1))),
        ["GS415A"] = Dealt(Of(401), Chance(Percent(0)), Give(Victim, 415101)),
        ["GS415B"] = Mend(Company.Enemy, isNear: false, static buff => buff.Arg(1)),
        ["SurGS415B"] = static () => new HealthTrack(CharacterPropertyType.SPD),
        ["SGS_Shotgunner_Purple_1"] = Taken(IsWithin(Arg(0)), Soften(Arg(1))),
        ["SGS_Shotgunner_Purple_2"] = Taken(IsBeyond(Arg(0)), Soften(Arg(1))),
        ["SGS_Shotgunner_Red_2"] = Dealt(IsAutoAttack, static (buff, _) => buff.Target.HpPercent <= buff.Arg(0), Drain(Carrier, ForHeroes(1, 2))),
        ["SGS_Shotgunner_Yellow_1"] = Dealt(Give(Victim, static (buff, hit) => buff.Arg(hit.IsVital ? 1 : 0))),
        ["SGS_Shotgunner_Yellow_2"] = static () => new WoundBonus(),
    };
}
