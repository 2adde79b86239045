/*
 * Maps script names to factories for scripts that tie an attribute to health, drain on hits or
 * refresh a skill after a takedown. The HealthTrack entries differ only in the attribute they
 * pass, RS or SPD.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class SeekerTalents : BuffFamily
{
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS1211A"] = static () => new HealthTrack(CharacterPropertyType.RS, threshold: 1),
        ["GS1211B"] = static () => new HealthTrack(CharacterPropertyType.SPD, threshold: 1),
        ["GS1215B"] = Dealt(Of(1201), IsOnHero, Drain(Caster, Arg(0))),
        ["SGS_Plover_Purple_1"] = static () => new HealthTrack(CharacterPropertyType.RS, threshold: 1),
        ["SGS_Plover_Purple_2"] = static () => new HealthTrack(CharacterPropertyType.SPD, threshold: 1),
        ["SGS_Plover_Red_2"] = Takedown(static buff =>
        {
            // Only the remaining regain time is set to zero; CurAmmo is not raised here. Full ammo
            // is left alone, as is a missing skill or one without ammo.
            if (buff.Target.GetSkillByID(1203)?.Ammo is { } ammo && ammo.CurAmmo != ammo.MaxAmmo) ammo.LeftRegainTime = VFixedPoint.Zero;
        }),
        ["SGS_Plover_TileSpeed"] = Plain,
        ["SGS_Plover_Yellow_2"] = Plain,
    };
}
