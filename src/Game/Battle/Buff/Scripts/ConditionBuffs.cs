using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>Buff scripts for any hero: protection from one kind of damage, and buffs that wait for a condition.</summary>
sealed class ConditionBuffs : BuffFamily
{
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["EventDamageReduce"] = Taken(static (_, hit) => !hit.IsHeal, IsStorm, Scale(static (_, _) => VFixedPoint.Half)),
        ["CanOnlyKillByCertainSkill"] = Taken(IsDeadly, IsWrongSkill, Do(Restore)),
        ["BuffWhenTakeDamage"] = Taken(IsFromHero, Give(Carrier, Arg(0))),
        ["AddOtherBuff_HpCondition"] = static () => new AddOtherBuff_HpCondition(),
        ["AssistRefreshCD"] = Takedown(static buff => buff.Target.ResetAllSkills(true)),
        ["ReplaceSkillBuffs"] = static () => new ReplaceSkillBuffs(),
        ["EquipFootSkill"] = Ended(TurnOff(CharacterStateType.Immune)),
        ["EquipHandSkill"] = Ended(TurnOff(CharacterStateType.Silenced)),
        ["EquipHeadSkill1"] = Ended(TurnOff(CharacterStateType.ItemCooldownRemoved)),
        ["EmptyBuff"] = Plain,
        ["FlyoverBuff"] = Plain,
        ["GizmoBuff_Test"] = Plain,
    };

    static bool IsDeadly(BaseBuffScript buff, Damage hit) => buff.Target.CurrHP <= hit.Amount;
    static bool IsWrongSkill(BaseBuffScript buff, Damage hit) => buff.Arg(0).ToInt is > 0 and var skill && hit.SkillID != skill;

    static void Restore(BaseBuffScript buff, Damage hit)
    {
        hit.Amount = VFixedPoint.Zero;
        buff.Target.InternalChangeHP(buff.Target.MaxHP);
    }

    /// <summary>Adds another buff when the carrier has little health left, then not again for a while.</summary>
    sealed class AddOtherBuff_HpCondition : BaseBuffScript
    {
        VFixedPoint cooldown;

        public override void OnBuffInterval()
        {
            cooldown -= Info.EffectTrgInterval;
            if (cooldown > VFixedPoint.Zero || Target.HpPercent > Arg(0)) return;
            if (Arg(3).ToInt is not 0 and var hero && hero != Target.CharacterID) return;
            AddBuff(Target, (int)Arg(1).ToInt);
            cooldown = Arg(2);
        }
    }

    /// <summary>
    /// Replaces the buffs that one of the carrier's skills adds. With several replacements of one skill the latest counts, and the end of any of them restores
    /// the skill's original buffs.
    /// </summary>
    sealed class ReplaceSkillBuffs : BaseBuffScript
    {
        SkillCondition? skill;

        public override void OnEnter()
        {
            skill = Target.GetSkillByID((int)Arg(0).ToInt);
            if (skill is null) return;
            var ids = new List<int>(3);
            for (int place = 1; place <= 3; place++)
            {
                if (Arg(place).ToInt is > 0 and var id) ids.Add((int)id);
            }
            skill.Info.BuffIDs = [.. ids];
        }

        public override void OnEnd()
        {
            if (skill is not null) skill.Info.BuffIDs = [.. skill.Define.BuffID];
            skill = null;
        }
    }
}
