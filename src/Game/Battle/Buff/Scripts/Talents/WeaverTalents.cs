/*
 * Maps script names to factories for scripts on damage dealt, two of which work only while the
 * needles are in the main slot.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class WeaverTalents : BuffFamily
{
    const int Needles = 921, Net = 903;

    /// <summary>ID of the buff on characters caught in a net.</summary>
    const int Caught = 85;

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["SGS_Spider_Blue_1"] = Dealt(HoldsNeedles, Carries(Victim, Caught), IsPositive(Arg(0)), Amplify(Arg(0))),
        ["SGS_Spider_Purple_1"] = Dealt(HoldsNeedles, IsAutoAttack, HastenSkill(ForHeroes(0, 1), Net)),
        ["SGS_Spider_Yellow_1"] = Dealt(IsSneak, Give(Carrier, Arg(0))),
    };

    /// <summary>
    /// Checks the carrier's current main skill, not the skill that caused the hit. An empty slot
    /// gives null, which never equals the ID, so the condition fails.
    /// </summary>
    static bool HoldsNeedles(BaseBuffScript buff, Damage hit) => buff.Target.GetSkillBySlot(Character.MainSkillSlot)?.SkillID == Needles;
}
