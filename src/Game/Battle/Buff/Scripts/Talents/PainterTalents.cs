/*
 * Maps script names to factories for scripts that mostly speed up two skills when another one
 * hits.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class PainterTalents : BuffFamily
{
    /// <summary>
    /// Undercoat selects the hits that trigger a script; Bucket and Disguise name the skills whose
    /// reload benefits.
    /// </summary>
    const int Undercoat = 1501, Bucket = 1502, Disguise = 1503;

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS1515A"] = Dealt(Of(Undercoat), IsOnHero, Cut(Arg(0), Bucket, Disguise)),
        ["SGS_DDT_Red_2"] = Dealt(Of(Undercoat), HastenSkill(ForHeroes(0, 1), Bucket), HastenSkill(ForHeroes(0, 1), Disguise)),
        ["SGS_DDT_Yellow_1"] = Finished(Bucket, GainArg(0)),
    };
}
