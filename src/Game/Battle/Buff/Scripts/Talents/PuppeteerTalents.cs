using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>Talents that give buffs to the hero's puppet and samovar, even to those built later.</summary>
sealed class PuppeteerTalents : BuffFamily
{
    const int Pointer = 1701, Samovar = 1702;

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS1704A"] = ToSummons(Pointer, 1704101),
        ["GS1707B"] = ToSummons(Samovar, 1707201),
        ["GS1709B"] = ToSummons(Pointer, 1709201),
        ["GS1715B"] = ToSummons(Pointer, 1715201, 1715202),
        ["SGS_Puppet_Black_1"] = ToSummonsArg(Pointer),
        ["SGS_Puppet_Blue_2"] = ToSummonsArg(Pointer),
        ["SGS_Puppet_Purple_2"] = ToSummonsArg(Samovar),
    };
}
