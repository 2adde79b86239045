using System;
using System.Collections.Generic;
using DravGame.CharacterScript;

namespace DravGame.Skill;

/// <summary>Buff scripts for heroes with summons, and for the summons.</summary>
sealed class SummonBuffs : BuffFamily
{
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["DuplicateToPuppetSummon"] = static () => new HookScript { Stacked = ShareWithPuppet },
        ["EngineerPassiveBuff"] = AtIntervals(MendEachOther),
        ["EngineerRobotBuildBuff"] = static () => new EngineerRobotBuildBuff(),
        ["Flower"] = Started(static buff =>
        {
            if (buff.Caster is { } caster) buff.Target.EffectComp.CallSafely(static (effects, caster) => effects.PlayFlower(caster), caster);
        }),
        ["PuppetMainRobotBuildBuff"] = static () => new PuppetMainRobotBuildBuff(),
        ["PuppetMainRobotEffectCheck"] = static () => new PuppetMainRobotEffectCheck(),
        ["TransfusionBuff"] = static () => new TransfusionBuff(),
    };

    /// <summary>Gives the summons of the puppeteer a copy of the buff. On a summon the same script does nothing, so the copies are not copied again.</summary>
    static void ShareWithPuppet(BaseBuffScript buff)
    {
        const int Puppeteer = 17;
        if (buff.Target is not { Type: CharacterType.Player, CharacterID: Puppeteer }) return;
        List<Character> summons = buff.Target.GetSummons();
        for (int i = 0; i < summons.Count; i++)
            buff.HostBuff.Manager.AddBuff(buff.Caster, summons[i], buff.BuffID, buff.HostBuff.FromSkillID, true);
    }

    /// <summary>Heals the team's robots near the engineer who carries the buff, and the engineer once for each of them.</summary>
    static void MendEachOther(BaseBuffScript buff)
    {
        const int Robot = 10010;
        foreach (Character other in buff.Target.Engine.GetCharacters(CharacterType.All))
        {
            if (other.CharacterID != Robot || other.Camp != buff.Target.Camp || VInt3.Distance(other.Position, buff.Target.Position) >= buff.Arg(2)) continue;
            buff.Target.AddHP(buff.Arg(0));
            other.AddHP(buff.Arg(1));
        }
    }

    /// <summary>Raises a summon to its owner's level.</summary>
    static void GrowWith(Character owner, Character? helper)
    {
        if (helper?.PropertyComp is not { } growth) return;
        growth.IOLevel = owner.Level;
        growth.UpdateValueProperty(helper, true);
    }

    sealed class EngineerRobotBuildBuff : BaseBuffScript
    {
        public override void OnLevelUp()
        {
            for (int i = 0; Caster?.GetSummon<EngineerRobot>(i) is { } robot; i++) GrowWith(Target, robot);
        }
    }

    /// <summary>Summons the hero's puppet, which stays after the end of the buff.</summary>
    sealed class PuppetMainRobotBuildBuff : BaseBuffScript
    {
        const int Puppet = 10038, Untouchable = 131, ShowsAttacks = 17002;

        PuppetMainRobot? robot;

        public static void OnPreload(TableSkill info, int skinId, int poolCount) => Character.Preload(Puppet, poolCount, skinId);

        public override void OnEnter()
        {
            // A dying hero who is revived gets the buff once more, but has kept the puppet.
            robot = Caster?.GetSummon<PuppetMainRobot>(0);
            if (robot is not null) return;
            robot = Caster?.CreateSummon<PuppetMainRobot>(Puppet, CharacterType.Summon, true);
            if (robot is null) return;
            AddBuff(robot, Untouchable);
            AddBuff(robot, ShowsAttacks);
        }

        public override void OnLevelUp() => GrowWith(Target, robot);
        public override void OnEnd() => robot = null;
    }

    /// <summary>Script for a puppet: a shot adds another buff, which is removed once the weapon has been ready for two intervals.</summary>
    sealed class PuppetMainRobotEffectCheck : BaseBuffScript
    {
        const int Shot = 1003801;

        bool effectBuffOn, previousIsAttacking;

        int EffectBuffId => (int)Arg(0).ToInt;

        public override void OnCastSkill(int slot, int skillId)
        {
            if (effectBuffOn) return;
            AddBuff(Target, EffectBuffId);
            effectBuffOn = true;
        }

        public override void OnBuffInterval()
        {
            if (!effectBuffOn) return;
            if (Target.GetSkillByID(Shot)?.IsCoolDownFinish() != true) previousIsAttacking = false;
            else if (!previousIsAttacking) previousIsAttacking = true;
            else
            {
                RemoveBuff(Target, EffectBuffId);
                effectBuffOn = previousIsAttacking = false;
            }
        }
    }

    /// <summary>Script for a device that heals characters nearby, and loses as much health itself.</summary>
    sealed class TransfusionBuff : BaseBuffScript
    {
        const int DoubleTalent = 1707100, HalfMoreTalent = 15170410;

        VFixedPoint recoverHPDt, reduceHP;

        public override void OnEnter()
        {
            recoverHPDt = Arg(1);
            if (Target.SummonOwner is not { } owner) return;
            if (HasBuff(owner, DoubleTalent)) recoverHPDt *= VFixedPoint.Two;
            else if (HasBuff(owner, HalfMoreTalent)) recoverHPDt *= VFixedPoint.One + VFixedPoint.Half;
        }

        public override void OnCharacterTriggerEvent(Character target)
        {
            if (target.CurrHP >= target.MaxHP) return;
            VFixedPoint change = FMath.Min(target.MaxHP - target.CurrHP, recoverHPDt);
            target.AddHP(change);
            AddBuff(target, 17022);
            AddBuff(target, 17023);
            reduceHP += change;
            if (Target.SummonOwner is { } owner) Target.Engine.Stats.RecordCure(owner, (int)change.ToInt);
        }

        public override void OnBuffInterval()
        {
            if (Target.CurrHP <= VFixedPoint.Zero) return;
            VFixedPoint owed = reduceHP;
            reduceHP = VFixedPoint.Zero;
            HostBuff.DealDamage(Target, owed, null);
        }
    }
}
