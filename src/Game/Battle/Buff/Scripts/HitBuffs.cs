using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>Buff scripts of heroes' skills that react to hits, kills and spent ammunition.</summary>
sealed class HitBuffs : BuffFamily
{
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["BooyahDuel"] = static () => new BooyahDuel(),
        ["BooyahDuelEnemy"] = Dealt(static (buff, hit) => hit.Victim != buff.Caster, Scale(static (_, _) => VFixedPoint.Half)),
        ["ChainsawLFS"] = Dealt(Of(2001), Not(Carries(Caster, 2015100)), Drain(Caster, Arg(0))),
        ["DoubleGunPassiveBuff"] = static () => new HookScript { MakeDamage = PlayEcho },
        ["HeadshotAngleBuff_Common"] = static () => new HeadshotAngleBuff_Common(),
        ["HeavyHitBuff"] = Dealt(Of(301, 321, 331), static (buff, _) => buff.Target.IsStatsActive(CharacterStateType.Transparent), Scale(Arg(0))),
        ["ReflectBuff"] = static () => new HookScript { TakeDamage = Reflect },
        ["ShadowKill"] = Ended(RewardForDeath),
        ["ShieldCat_ShieldBreak"] = static () => new ShieldCat_ShieldBreak(),
        ["SniperBuff"] = Plain,
        ["SniperReveal"] = static () => new HookScript { TakeDamage = BreakCover },
        ["ValentineShootBuff"] = static () => new HookScript { Stacked = Burst },
    };

    /// <summary>Two skills mark their victims with a buff called echo. The next shot at such a victim removes the echo and slows the victim.</summary>
    static void PlayEcho(BaseBuffScript buff, Damage hit)
    {
        const int Echo = 64, Slow = 65, StrongSlowTalent = 110051, StrongSlow = 110053, DoubleTalent = 110101;
        if (hit.SkillID is 1102 or 1103) buff.AddBuff(hit.Victim, Echo);
        if (hit.SkillID != 1101 || !buff.HasBuff(hit.Victim, Echo)) return;
        buff.RemoveBuff(hit.Victim, Echo);
        buff.AddBuff(hit.Victim, buff.HasBuff(buff.Target, StrongSlowTalent) ? StrongSlow : Slow);
        if (buff.HasBuff(buff.Target, DoubleTalent)) hit.Amount *= VFixedPoint.Two;
    }

    /// <summary>Damages an attacker by a share of the damage that its main weapon deals to the buff's carrier.</summary>
    static void Reflect(BaseBuffScript buff, Damage hit)
    {
        const int StrongerTalent = 2011200, HealingTalent = 2011100;
        if (hit.Caster is not { } attacker || attacker.GetSkillByID(hit.SkillID) is not { Slot: Character.MainSkillSlot }) return;
        if (hit.Amount <= VFixedPoint.One) return;
        Character holder = buff.Target;
        VFixedPoint share = buff.Arg(buff.HasBuff(holder, StrongerTalent) ? 2 : 0);
        VFixedPoint dealt = buff.HostBuff.DealDamage(attacker, share * hit.Amount, holder);
        // The reflected damage triggers the attacker's buffs, which may have ended this buff.
        if (buff.HostBuff.IsFinished || !buff.HasBuff(holder, HealingTalent)) return;
        VFixedPoint heal = dealt * buff.Arg(1);
        if (heal > VFixedPoint.Zero) buff.HostBuff.DealDamage(holder, -heal, holder);
    }

    /// <summary>Charges the caster's ultimate in full when the buff's carrier has died.</summary>
    static void RewardForDeath(BaseBuffScript buff)
    {
        const int FullEnergy = 1500, Cue = 260911, EncoreTalent = 2615200;
        if (buff.Target.CurrHP > VFixedPoint.Zero || buff.Caster is not { } caster) return;
        caster.Info.Energy = VFixedPoint.Create(FullEnergy);
        caster.EffectComp.CallSafely(static effects => effects.PlayCmt(Cue));
        if (!buff.HasBuff(caster, EncoreTalent)) return;
        caster.GetSkillByID(2602)?.Ammo?.Reset(true);
        caster.GetSkillByID(2603)?.Ammo?.Reset(true);
    }

    /// <summary>Replaces the buff by another one when it has reached its largest number of stacks.</summary>
    static void Burst(BaseBuffScript buff)
    {
        const int Talent = 1615200, StrongBurst = 1615201, PlainBurst = 16012;
        if (buff.StackCount < buff.Info.MaxStackTimes) return;
        buff.AddBuff(buff.Target, buff.Caster?.FindBuff(Talent) is not null ? StrongBurst : PlainBurst);
        buff.HostBuff.Abort();
    }

    static void BreakCover(BaseBuffScript buff, Damage hit)
    {
        const int Cover = 2032, Hidden = 3;
        if (hit.Caster is null || !buff.HasBuff(buff.Target, Cover) || !buff.HasBuff(buff.Target, Hidden)) return;
        buff.RemoveBuff(buff.Target, Cover);
        buff.RemoveBuff(buff.Target, Hidden);
        buff.Target.TurnOffState(CharacterStateType.Transparent);
    }

    /// <summary>Rewards the challenger in a duel, who carries this buff, for killing the opponent.</summary>
    sealed class BooyahDuel : BaseBuffScript
    {
        const int Duel = 23098, DuelSkill = 2303;

        public override void OnKill(Character victim)
        {
            if (Target.FindBuff(Duel) is null)
            {
                MDebug.LogError("Booyah duel buff OnKill error, referenced buff is null. victim: " + victim);
                return;
            }
            if (Target.FindBuff(Duel, victim) is not { } duel) return;
            Target.GetSkillByID(DuelSkill)?.Ammo?.Reset(true);
            AddBuff(Target, 23093);
            AddBuff(Target, 23096);
            RemoveBuff(Target, 23092);
            RemoveBuff(Target, 23091);
            duel.Abort();
        }
    }

    /// <summary>Adds energy for damage that the carrier's shield takes, and gives the carrier another buff while the shield is broken.</summary>
    sealed class ShieldCat_ShieldBreak : BaseBuffScript
    {
        const int Shield = 1001;

        int ExtraBuffID => (int)Arg(0).ToInt;

        public override void OnAmmoChanged(int slot, VFixedPoint ammoChanged)
        {
            if (Target.GetSkillBySlot(slot) is not { SkillID: Shield, Ammo: { } ammo }) return;
            if (ammoChanged < VFixedPoint.Zero) Target.Info.Energy += Arg(1) * FMath.Min(-ammoChanged, ammo.CurAmmo);
            if (!ammo.IsOverheat()) RemoveBuff(Target, ExtraBuffID);
            else if (!HasBuff(Target, ExtraBuffID)) AddBuff(Target, ExtraBuffID);
        }
    }

    /// <summary>
    /// Gives the carrier one buff after some seconds of firing the main weapon, and another one after each further period of firing. Seconds without firing do
    /// not count, but the seconds before them are kept.
    /// </summary>
    sealed class HeadshotAngleBuff_Common : BaseBuffScript
    {
        bool alreadyAddFirstBuff;
        VFixedPoint continuousAttackTime;

        int FirstBuffId => (int)Arg(1).ToInt;
        int StackBuffId => (int)Arg(3).ToInt;

        public override void OnStack()
        {
            continuousAttackTime = VFixedPoint.Zero;
            alreadyAddFirstBuff = false;
            RemoveBuff(Target, FirstBuffId);
            RemoveBuff(Target, StackBuffId);
        }

        public override void OnBuffInterval()
        {
            // Another talent may exchange the weapon after this buff has begun.
            if (Target.GetSkillBySlot(Character.MainSkillSlot)?.IsCasting() != true) return;
            continuousAttackTime += Info.EffectTrgInterval;
            VFixedPoint needed = Arg(alreadyAddFirstBuff ? 2 : 0);
            if (continuousAttackTime < needed) return;
            AddBuff(Target, alreadyAddFirstBuff ? StackBuffId : FirstBuffId);
            continuousAttackTime = alreadyAddFirstBuff ? continuousAttackTime - needed : VFixedPoint.Zero;
            alreadyAddFirstBuff = true;
        }
    }
}
