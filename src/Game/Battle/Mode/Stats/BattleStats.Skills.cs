/*
 * Keeps the figures of each skill in the caster's record, which Of finds by player index and Skill
 * extends on first use. Casts and hits arrive as events registered in OnInit, while
 * CountSkillDamage is called by the damage handler. Hits are grouped by logic frame, so that one
 * shot through several targets counts as one.
 */
using DravGame.Skill;

namespace DravGame;

// Statistics on the use of skills. What a summon does counts for its owner.
public sealed partial class BattleStats
{
    void OnEventCastPositiveSkill(SkillCondition skill)
    {
        if (skill.Owner is { Type: CharacterType.Player } caster) Of(caster).Skill(skill.SkillID).ShotCount++;
    }

    void OnSkillTakeEffectOnTarget(SkillCondition skill, Character target)
    {
        if (skill.Owner.Credited is not { Type: CharacterType.Player } caster) return;
        SkillCountInfo count = Of(caster).Skill(skill.SkillID);
        // isFirst must be read before the frame is stored below. A shot that reaches three enemy
        // heroes in one frame adds 3 to HitEnemyCount, but only 1 to HitShotCount and to
        // Single_Enemy_Hit.
        bool isHero = target.Type == CharacterType.Player, isFirst = count.lastHitFrame != Engine.Ticks;
        if (isFirst)
        {
            if (isHero && IsHeroHitDue(count, skill))
            {
                count.lasHitHeroFrame = Engine.Ticks;
                count.HitHeroSkillCount++;
            }
            count.lastHitFrame = Engine.Ticks;
            count.HitShotCount++;
        }
        if (target.Type == CharacterType.Monster) count.HitMonsterCount++;
        if (!isHero) return;
        if (target.Camp == caster.Camp) count.HitFriendCount++;
        else count.HitEnemyCount++;
        if (isFirst) count.Single_Enemy_Hit++;
    }

    /// <summary>True when a hit on a hero counts. After a counted hit, no other counts until the skill has had the time to regain a shot.</summary>
    bool IsHeroHitDue(SkillCountInfo count, SkillCondition skill) =>
        count.lasHitHeroFrame < 1 || Engine.Dt * (Engine.Ticks - count.lasHitHeroFrame) > skill.GetRegainTime();

    void CountSkillDamage(Character caster, Character victim, Damage damage, int amount)
    {
        SkillCountInfo count = Of(caster).Skill(damage.SkillID);
        // Healing has a negative amount, so -30 adds 30 to Cure.
        if (amount < 1) count.Cure -= amount;
        else
        {
            count.Damage += amount;
            if (victim.Type == CharacterType.Player) count.DamageToEnemy += amount;
        }
        count.DamageRate += damage.DamageRange;
        // Since && binds tighter than ||, only critical or vital hits without a buff get past this
        // line.
        if (damage.BuffID != 0 || !damage.IsCritical && !damage.IsVital) return;
        count.HeadShotCount++;
        if (victim.Type != CharacterType.Player) return;
        count.HeadShotCountHero++;
        showTimeStats.OnBattleStatsRecordCrit(caster, damage);
    }
}
