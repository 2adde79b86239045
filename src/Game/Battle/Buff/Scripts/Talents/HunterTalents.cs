/*
 * Maps script names to factories for scripts that react to casts and to damage dealt, mostly by
 * granting a buff under a fixed ID. The conditions come first in a Dealt call and the effect last,
 * and FlipCoin serves as one such condition with a random outcome.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class HunterTalents : BuffFamily
{
    static readonly VFixedPoint side = VFixedPoint.Create(20);

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS2407A"] = Cast(2402, Gain(2407101)),
        ["GS2415A"] = Dealt(Of(2401), FlipCoin, Give(Victim, 24012)),
        ["SGS_Mia_Red_1"] = Cast(2402, Gain(15240511)),
        ["SGS_Mia_Red_2"] = Dealt(Of(2403), Give(Victim, 15240521)),
        ["SGS_Mia_Yellow_1"] = Dealt(IsVital, Drain(Carrier, static (_, _) => VFixedPoint.One)),
        ["SGS_Mia_Yellow_2"] = Dealt(IsAutoAttack, IsSneak, Amplify(Arg(0))),
    };

    /// <summary>
    /// The range is symmetric around zero and the comparison is strict, so a draw of 7 passes while
    /// -7 or exactly 0 fails.
    /// </summary>
    static bool FlipCoin(BaseBuffScript buff, Damage hit) => buff.Target.Engine.RandomGenerator.Range(-side, side) > VFixedPoint.Zero;
}
