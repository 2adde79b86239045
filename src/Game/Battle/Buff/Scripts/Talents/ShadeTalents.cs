/*
 * Maps script names to factories that pair a cast skill with a buff to gain; skill 2603 appears
 * twice, with different buffs.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class ShadeTalents : BuffFamily
{
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS2613A"] = Cast(2603, Gain(26013)),
        ["GS2613B"] = Cast(2604, Gain(2613201)),
        ["SGS_Shadow_Yellow_2"] = Cast(2603, Gain(15060621)),
    };
}
