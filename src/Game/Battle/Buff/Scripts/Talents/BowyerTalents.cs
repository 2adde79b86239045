/*
 * Ties talent names to effects on the carrier's shots, mostly as chains in which a hit must pass
 * each condition before the last step raises its damage or adds a buff.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class BowyerTalents : BuffFamily
{
    /// <summary>
    /// In GS607B the bonus grows with distance up to the full reach: with an Arg(0) of 0.4, half
    /// the reach gives 0.2, and anything beyond the reach still gives 0.4.
    /// </summary>
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS607B"] = Dealt(Of(621), HasReach, Amplify(static (buff, hit) => FMath.Min(DistanceOf(hit) / ReachOf(hit), VFixedPoint.One) * buff.Arg(0))),
        ["GS611A"] = static () => new HealthTrack(CharacterPropertyType.SPD, threshold: 1),
        ["GS611B"] = Dealt(Of(601), Amplify(static (buff, _) => LostHealth.Factor(buff.Target, buff.Arg(1)) * buff.Arg(0))),
        ["SGS_Archer_Purple_1"] = Dealt(IsAutoAttack, Inflict(Arg(0))),
        ["SGS_Archer_Red_1"] = Dealt(IsAutoAttack, Give(Carrier, Arg(0))),
        ["SGS_Archer_Red_2"] = Dealt(IsAutoAttack, IsSneak, Amplify(Arg(0))),
        ["SGS_Archer_Yellow_2"] = static () => new HookScript { FinishSkill = DrawAfterLeap },
    };

    /// <summary>Lets the buff's carrier draw the bow faster after a leap, until the next shot.</summary>
    static void DrawAfterLeap(BaseBuffScript buff, int slot, int skill)
    {
        int quickDraw = (int)buff.Arg(0).ToInt;
        // The leap is tested first, so its own end never removes the buff, whichever slot it is
        // in.
        if (skill == 603) buff.AddBuff(buff.Target, quickDraw);
        else if (slot == Character.MainSkillSlot) buff.RemoveBuff(buff.Target, quickDraw);
    }
}
