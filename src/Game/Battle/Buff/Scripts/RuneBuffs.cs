using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>Buff scripts of rune stones. Some talents use them, too.</summary>
sealed class RuneBuffs : BuffFamily
{
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["RuneSkill1"] = Plain,
        ["RuneSkill3"] = Dealt(static (buff, hit) => hit.Victim.HpPercent < buff.Arg(0) / 100, Amplify(Share(1))),
        ["RuneSkill4"] = Dealt(IsWorseEquipped, Amplify(Share(0))),
        ["RuneSkill5"] = Dealt(IsWithin(Arg(0)), Amplify(Share(1))),
        ["RuneSkill6"] = static () => new HookScript { MakeDamage = HitFromAfar, End = TurnOff(CharacterStateType.EasyHeadShot) },
        ["RuneSkill7"] = Plain,
        ["RuneSkill8"] = static () => new RewardForKills(),
        ["RuneSkill9"] = static () => new StrongerAmongFew(),
        ["RuneSkill11"] = static () => new MarkOfHeavyHits(),
        ["RuneSkill12"] = Taken(IsUnseen, Reveal),
        ["RuneSkillEmpty"] = Plain,
    };

    static void HitFromAfar(BaseBuffScript buff, Damage hit)
    {
        if (DistanceOf(hit) > buff.Arg(0)) hit.Amount *= VFixedPoint.One + buff.Arg(1) / 100;
    }

    static bool IsWorseEquipped(BaseBuffScript buff, Damage hit) =>
        hit.Caster?.GetBag() is { } own && hit.Victim.GetBag() is { } other && own.GetTotalEquipLevel() < other.GetTotalEquipLevel();

    static bool IsUnseen(BaseBuffScript buff, Damage hit) =>
        hit.Caster is { } attacker && !(attacker.IsExposedToCamp(buff.Target.Camp) && attacker.CanBeAimmedBy(buff.Target));

    /// <summary>Makes the attacker visible to the buff carrier's team for a while.</summary>
    static bool Reveal(BaseBuffScript buff, Damage hit)
    {
        hit.Caster!.TurnOnState(CharacterStateType.ForceVisible, buff.Arg(0));
        hit.Caster.GetBuffState<ForceVisibleState>(CharacterStateType.ForceVisible)!.CampMask |= BattleUtilities.GetCampMask(buff.Target.Camp);
        return true;
    }

    /// <summary>Gives the carrier a buff for a kill of a hero or an assist in it, then not again for some seconds.</summary>
    sealed class RewardForKills : BaseBuffScript
    {
        VFixedPoint currentCd;

        public override void OnKill(Character victim) => Reward(victim);
        public override void OnAssist(Character? killer, Character victim) => Reward(victim);
        public override void OnBuffInterval() => currentCd -= Info.EffectTrgInterval;

        void Reward(Character victim)
        {
            if (currentCd > VFixedPoint.Zero || victim.Type != CharacterType.Player) return;
            currentCd = Arg(0);
            AddBuff(Target, (int)Arg(1).ToInt);
        }
    }

    /// <summary>Gives the carrier another buff while few players of a survival match are left.</summary>
    sealed class StrongerAmongFew : BaseBuffScript
    {
        int RelatedBuffID => (int)Arg(1).ToInt;

        public override void OnBuffInterval()
        {
            if (Target.Engine.Mode != LevelMode.Survival || GetSurvivalCount() > Arg(0).ToInt) OnEnd();
            else if (!HasBuff(Target, RelatedBuffID)) AddBuff(Target, RelatedBuffID);
        }

        public override void OnEnd() => RemoveBuff(Target, RelatedBuffID);

        int GetSurvivalCount()
        {
            int count = 0;
            for (int i = 0; i < Target.Engine.MaxPlayerCount; i++)
            {
                if (Target.Engine.GetPlayerCharacter(i) is { Alive: true }) count++;
            }
            return count;
        }
    }

    /// <summary>Gives the victim a buff by chance: the larger the hit, the likelier.</summary>
    sealed class MarkOfHeavyHits : BaseBuffScript
    {
        const int Seam = 10090111;

        VFixedPoint cooldownTimer;

        public override void OnEnter() => cooldownTimer = Arg(1);
        public override void OnBuffInterval() => cooldownTimer -= Info.EffectTrgInterval;

        public override void OnMakeDamage(Damage damage)
        {
            VFixedPoint health = damage.Victim.MaxHP;
            VFixedPoint chance = health > VFixedPoint.Zero ? damage.Amount / health * Arg(0) : VFixedPoint.Zero;
            // Every hit draws a random number, even during the cooldown.
            VFixedPoint drawn = Target.Engine.RandomGenerator.GetNextRandom();
            if (drawn > chance || cooldownTimer > VFixedPoint.Zero) return;
            AddBuff(damage.Victim, Seam);
            cooldownTimer = Arg(1);
        }
    }
}
