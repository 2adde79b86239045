using System.Collections.Generic;

namespace DravGame.Skill;

// Fires the buffs of a skill, and shows the caster to enemies after a shot.
public partial class SkillScriptBase
{
    const int ExposureBuff = 10;

    /// <summary>Gives a character a buff, whose duration depends on the skill's attributes.</summary>
    public void FireBuff(Character target, int buffId)
    {
        if (BuffMgr.GetBuffInfo(buffId) is not { } row) return;
        BuffMgr buffs = Caster.Engine.BuffMgr;
        SkillInfo info = Condition.Info;
        VFixedPoint duration = (buffs.CalcBuffDuraion(target, row) + info[SkillPropertyType.BuffTime]) * info[SkillPropertyType.BuffTimeScale];
        buffs.AddBuff(Caster, target, buffId, duration, SkillId, false);
    }

    /// <summary>Fires those buffs of the skill that are due at the given moment of the cast.</summary>
    /// <param name="character">Target of the skill, for buffs that go to the target.</param>
    public void FireBuffs(Character character, SkillBuffTriggerType triggerType)
    {
        int[] ids = Condition.Info.BuffIDs;
        for (int i = 0; i < ids.Length; i++)
        {
            if (BuffMgr.GetBuffInfo(ids[i]) is not { } row || row.BuffTrg != (int)triggerType) continue;
            // Only a buff whose hit rate is below 100 % draws a random number.
            if (row.BuffHitRate_pct < VFixedPoint.One && Caster.Engine.RandomGenerator.GetNextRandom() > row.BuffHitRate_pct) continue;
            FireBuff(character, ids[i], (SkillBuffTargetStrategy)row.BuffAddTarget);
        }
    }

    void FireBuff(Character character, int buffId, SkillBuffTargetStrategy receivers)
    {
        switch (receivers)
        {
            case SkillBuffTargetStrategy.Self: FireBuff(Caster, buffId); break;
            case SkillBuffTargetStrategy.SkillTarget: FireBuff(character, buffId); break;
            case SkillBuffTargetStrategy.All: FireBuffAtPlayers(buffId, false); break;
            case SkillBuffTargetStrategy.Enemy: FireBuffAtPlayers(buffId, true); break;
            case SkillBuffTargetStrategy.Ally:
                List<Character>? camp = Caster.Engine.GetCharactersByCamp(Caster.Camp);
                for (int i = 0; i < camp?.Count; i++) FireBuff(camp[i], buffId);
                break;
        }
    }

    void FireBuffAtPlayers(int buffId, bool onlyEnemies)
    {
        foreach (Character player in Caster.Engine.GetCharacters(CharacterType.Player))
        {
            if (!onlyEnemies || player.Camp != Caster.Camp) FireBuff(player, buffId);
        }
    }

    /// <summary>
    /// Shows the caster to enemies after a shot, unless the state Silenced hides the shot. Scripts that create projectiles themselves must call this.
    /// </summary>
    public void ExposeCheck()
    {
        if (!Caster.IsStatsActive(CharacterStateType.Silenced) && Condition.Define.ExposeDist > VFixedPoint.Zero) Expose();
    }

    /// <summary>Shows the caster to enemies. The map's settings choose how: by a buff, by ending invisibility, or by forced visibility for a while.</summary>
    public void Expose()
    {
        if (Caster.Engine.MapConfig is not { } map) return;
        if (map.ExposeOpen)
        {
            FireBuff(Caster, ExposureBuff);
            Caster.GetBuffState<ExposeState>(CharacterStateType.Expose)?.SetExposeDist(Condition.Define.ExposeDist);
        }
        if (map.RemoveTransparentOpen) Caster.TurnOffState(CharacterStateType.Transparent);
        if (!map.ForceVisibleOpen) return;
        Caster.TurnOnState(CharacterStateType.ForceVisible, GameConst.ConstKeyForceVisibleTimeWhenExpose.Value);
        if (Caster.GetBuffState<ForceVisibleState>(CharacterStateType.ForceVisible) is { } state) state.CampMask |= BattleUtilities.GetCampMask(0);
    }
}
