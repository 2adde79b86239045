using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class SawyerTalents : BuffFamily
{
    const int Saw = 2001, Hose = 2002;

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS2007A"] = Dealt(Of(Hose), Give(Dealer, 20011)),
        ["GS2015A"] = Dealt(Of(Saw), Drain(Caster, SapShare, isShown: true)),
        ["SGS_ChainSaw_Red_1"] = Taken(static (_, hit) => !hit.IsHeal, Do(LearnFromPain)),
        ["SGS_ChainSaw_Red_2"] = static () => new SmellTheWeak(),
        ["SGS_ChainSaw_Yellow_1"] = Takedown(GainArg(0)),
    };

    /// <summary>Returns the share of the damage by which the buff's carrier is healed. A talent of the caster adds to it.</summary>
    static VFixedPoint SapShare(BaseBuffScript buff, Damage hit) =>
        (buff.Caster?.FindBuff(20092)?.Info.bScriptArg0 ?? VFixedPoint.Zero) + buff.Arg(IsOnHero(buff, hit) ? 0 : 1);

    /// <summary>
    /// Shortens the hose's reload time when the carrier is damaged, in proportion to the damage. Damage as large as the carrier's full health would shorten it
    /// by the seconds in the buff's row.
    /// </summary>
    static void LearnFromPain(BaseBuffScript buff, Damage hit)
    {
        if (buff.Target.MaxHP > VFixedPoint.Zero) Hasten(buff.Target.GetSkillByID(Hose), hit.Amount / buff.Target.MaxHP * buff.Arg(0));
    }

    /// <summary>Marks nearby enemies who have little health, and makes the buff's carrier faster for as long as there is one.</summary>
    sealed class SmellTheWeak : BaseBuffScript
    {
        static readonly VFixedPoint speedUpCoef = VFixedPoint.Create(0.3f);

        VFixedPoint addSpeedValue;

        public override void OnBuffInterval()
        {
            bool isAnyWeak = false;
            foreach (Character hero in Target.Engine.GetCharacters(CharacterType.Player))
            {
                if (hero.Camp == Target.Camp || (hero.Position - Target.Position).magnitude >= Arg(0) || hero.HpPercent >= Arg(1)) continue;
                HostBuff.Manager.AddBuff(Target, hero, (int)Arg(2).ToInt, 0, false);
                isAnyWeak = true;
            }
            if (isAnyWeak == (addSpeedValue != VFixedPoint.Zero)) return;
            VFixedPoint goal = isAnyWeak ? speedUpCoef * Target.Info.Base[CharacterPropertyType.SPD] : VFixedPoint.Zero;
            ApplyCharacterMod(CharacterPropertyType.SPD_Mod, goal - addSpeedValue);
            addSpeedValue = goal;
        }
    }
}
