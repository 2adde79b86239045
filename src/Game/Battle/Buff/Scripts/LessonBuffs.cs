/*
 * Supplies the behaviour of tutorial buffs as a table from script name to a factory for the
 * script. Most entries attach static hooks, or chains of conditions and actions, to a hit, an
 * interval, or the start or end of a buff. Two scripts keep values between calls and are therefore
 * classes of their own. Rates, limits and IDs mostly come from the buff's row through Arg, and the
 * same position means different things in different scripts.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>Buff scripts for lessons and the training range.</summary>
sealed class LessonBuffs : BuffFamily
{
    const int PartnerRifle = 2000601, EnergyOfAnUltimate = 3000;

    /// <summary>True for hits by any skill except the one that the buff's row names.</summary>
    static readonly Word isOtherSkill = static (buff, hit) => hit.SkillID != buff.Arg(0).ToInt;

    /// <summary>
    /// Healing is a negative amount, so it does not count as harm here. The skill is read from
    /// argument 1 because the healing robot's script uses argument 0 for its rate.
    /// </summary>
    static readonly Word isOtherHarm = static (buff, hit) => hit.Amount > VFixedPoint.Zero && hit.SkillID != buff.Arg(1).ToInt;

    /// <summary>
    /// Returns true even when argument 1 is 0 and no buff is added, so a row without a mark does
    /// not look like a failed condition.
    /// </summary>
    static readonly Word mark = static (buff, _) =>
    {
        if (buff.Arg(1).ToInt != 0) buff.AddBuff(buff.Target, (int)buff.Arg(1).ToInt);
        return true;
    };

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["TutorialBuff_CannotDie"] = static () => new HookScript { TakeDamage = Soften },
        ["TutorialBuff_CommondoBuff"] = AtIntervals(ChargePartner),
        ["TutorialBuff_CommondoBuffSeed"] = Started(GiveToOneHero),
        ["TutorialBuff_InfinityEnergy"] = static () => new InfinityEnergy(),
        ["TutorialBuff_KillSelf"] = Ended(static buff => buff.Target.Die(null, null, Character.DieType.normal)),
        ["TutorialBuff_nothingness"] = static () => new Nothingness(),
        ["TutorialBuff_OnlySkill"] = Taken(isOtherSkill, Cancel, mark),
        ["TutorialBuff_OnlySkill_new"] = static () => new HookScript { TakeDamage = EndAtTheSkill },
        ["TutorialBuff_OnlyVital"] = Taken(IsHarm, static (_, hit) => hit is { Caster: not null, IsVital: false, IsCritical: false }, Cancel, AskForHeads),
        ["TutorialBuff_ReduceHp"] = Started(static buff => buff.HostBuff.DealDamage(buff.Target, buff.Target.CurrHP * VFixedPoint.Half, buff.Target)),
        ["TutorialBuff_Reflect"] = Taken(static (_, hit) => hit.Caster?.CharacterID == 1 && hit.Amount > VFixedPoint.One, GiveBack),
        ["TutorialBuff_RemoveBuff279"] = Started(static buff => buff.RemoveBuff(buff.Target, 279)),
        ["TutorialBuff_RobotHeal"] = static () => new HookScript { TakeDamage = SpareOthers, Interval = Heal },
        ["TutorialBuff_RobotHeal_Call"] = Taken(isOtherHarm, Cancel),
        ["TutorialBuff_RobotHealInvincible"] = Ended(static buff => buff.Target.TurnOffState(CharacterStateType.CannotDamage)),
    };

    /// <summary>
    /// Reduces damage to the carrier, the more the less health it has left. Once its health has fallen to the share in the buff's row, it takes no damage at
    /// all.
    /// </summary>
    static void Soften(BaseBuffScript buff, Damage hit)
    {
        VFixedPoint limit = buff.Arg(0);
        if (limit >= VFixedPoint.One) return;
        // With a limit of 0.2 and 60% health left, 0.4 / 0.8 spares half of the hit. Below the
        // limit the quotient exceeds 1; without the cap the factor would turn negative and damage
        // would become healing. The return above keeps the divisor positive.
        VFixedPoint spared = FMath.Min(VFixedPoint.One, (VFixedPoint.One - buff.Target.HpPercent) / (VFixedPoint.One - limit));
        hit.Amount *= VFixedPoint.One - spared;
    }

    static void ChargePartner(BaseBuffScript buff)
    {
        if (buff.Target.GetSkillBySlot(Character.MainSkillSlot)?.SkillID == PartnerRifle) buff.Target.Info.Energy += VFixedPoint.Create(EnergyOfAnUltimate);
    }

    static void GiveToOneHero(BaseBuffScript buff)
    {
        if (buff.Target.CharacterID == buff.Arg(1).ToInt) buff.AddBuff(buff.Target, (int)buff.Arg(0).ToInt);
    }

    static void EndAtTheSkill(BaseBuffScript buff, Damage hit)
    {
        // A hit by the named skill passes and ends the buff. Any other hit is cancelled, and the
        // mark follows only if Cancel returns true.
        if (!isOtherSkill(buff, hit)) buff.HostBuff.Abort();
        else if (Cancel(buff, hit)) mark(buff, hit);
    }

    static bool AskForHeads(BaseBuffScript buff, Damage hit)
    {
        buff.HostBuff.Manager.AddBuff(hit.Caster, buff.Target, 263, 0, false);
        return true;
    }

    /// <summary>Damages a character who attacks the buff's carrier by a share of the hit.</summary>
    static bool GiveBack(BaseBuffScript buff, Damage hit)
    {
        // The caster is not null here because the entry's condition has already matched its
        // CharacterID. The attacker, not the carrier, is also passed as the source of the damage.
        buff.HostBuff.DealDamage(hit.Caster!, buff.Arg(0) * hit.Amount, hit.Caster);
        return true;
    }

    static void SpareOthers(BaseBuffScript buff, Damage hit)
    {
        if (isOtherHarm(buff, hit)) Cancel(buff, hit);
    }

    /// <summary>
    /// Argument 0 is a rate per second: 50 with an interval of 0.5 gives -25, and a negative amount
    /// heals.
    /// </summary>
    static void Heal(BaseBuffScript buff) =>
        buff.HostBuff.DealDamage(buff.Target, -(buff.Arg(0) * buff.Info.EffectTrgInterval), buff.Target);

    /// <summary>Makes the ultimate of the buff's carrier available again soon after each use.</summary>
    sealed class InfinityEnergy : BaseBuffScript
    {
        int ultSkillID;

        public override void OnCastSkill(int slot, int skillId)
        {
            // Only a skill that costs energy is remembered, so casting other skills leaves
            // ultSkillID unchanged.
            if (Target.GetSkillByID(skillId) is not { } skill || skill.Define.EnergyPerAtk <= VFixedPoint.Zero) return;
            ultSkillID = skillId;
            if (skill.Ammo is { } ammo) ammo.LeftRegainTime = Arg(1);
        }

        public override void OnBuffInterval()
        {
            // If the skill or its ammunition is missing, the comparison with null is false and no
            // energy is added.
            if (Target.GetSkillByID(ultSkillID)?.Ammo?.CurAmmo > VFixedPoint.Zero) Target.Info.Energy += Arg(0);
        }
    }

    /// <summary>Keeps the buff's carrier from being seen, hit or aimed at until it takes a step.</summary>
    sealed class Nothingness : BaseBuffScript
    {
        static readonly VFixedPoint step = VFixedPoint.Create(0.3f);

        static readonly CharacterStateType[] states =
        [
            CharacterStateType.Disarm, CharacterStateType.ReduceHeight, CharacterStateType.Untargettable, CharacterStateType.CannotDamage,
            CharacterStateType.Tumbler, CharacterStateType.Transparent,
        ];

        VInt3 ownerOriginPosition;

        public override void OnEnter() => ownerOriginPosition = Target.Position;

        public override void OnBuffInterval()
        {
            // The distance is taken from the starting point and ignores height, so small steps
            // around that point do not add up.
            if (VInt3.DistanceXZ(Target.Position, ownerOriginPosition) >= step) Abort();
        }

        public override void OnEnd()
        {
            // Clearing the states at the end, not at the step, also covers a buff that ends for
            // another reason.
            foreach (CharacterStateType state in states) Target.TurnOffState(state);
        }
    }
}
