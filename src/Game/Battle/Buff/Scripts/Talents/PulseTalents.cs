/*
 * Maps script names to factories for scripts that depend on the victim's health, an overheated
 * weapon, finished skills or strong hits. Simple cases combine inherited conditions and effects,
 * while the others pass static lambdas that read everything from the buff they are given.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class PulseTalents : BuffFamily
{
    /// <summary>
    /// GS1111A and GS1111B compare strictly, so a victim whose HpPercent equals the first argument
    /// gets neither bonus.
    /// </summary>
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS1111A"] = Dealt(Of(1101), static (buff, hit) => hit.Victim.HpPercent > buff.Arg(0), Scale(Arg(1))),
        ["GS1111B"] = Dealt(Of(1101), static (buff, hit) => hit.Victim.HpPercent < buff.Arg(0), Scale(Arg(1))),
        ["SGS_Bayonetta_Red_1"] = Dealt(IsVictimWeak(Arg(0)), Amplify(Arg(1))),
        ["SGS_Bayonetta_Red_2"] = AtIntervals(static buff =>
        {
            // A missing skill or ammo makes the chain null, which is not true, so no buff is
            // added.
            if (buff.Target.GetSkillBySlot(Character.MainSkillSlot)?.Ammo?.IsOverheat() == true) buff.AddBuff(buff.Target, (int)buff.Arg(0).ToInt);
        }),
        ["SGS_Bayonetta_Yellow_1"] = static () => new HookScript
        {
            FinishSkill = static (buff, slot, _) =>
            {
                if (slot is 2 or 3 or 4) buff.AddBuff(buff.Target, (int)buff.Arg(0).ToInt);
            },
        },
        ["SGS_Bayonetta_Yellow_2"] = Dealt(IsAutoAttack, IsCriticalOrVital, Hasten(ForHeroes(0, 1), 2, 3)),
    };
}
