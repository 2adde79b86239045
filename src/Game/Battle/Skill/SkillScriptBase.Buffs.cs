using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>The buffs that a skill hands out, and how its shots give the caster away.</summary>
public partial class SkillScriptBase
{
    const int ExposureBuff = 10;

    /// <summary>The skill makes its buffs last longer or shorter.</summary>
    public void FireBuff(Character target, int buffId)
    {
        if (BuffMgr.GetBuffInfo(buffId) is not { } row) return;
        BuffMgr buffs = Caster.Engine.BuffMgr;
        SkillInfo info = Condition.Info;
        VFixedPoint duration = (buffs.CalcBuffDuraion(target, row) + info[SkillPropertyType.BuffTime]) * info[SkillPropertyType.BuffTimeScale];
        buffs.AddBuff(Caster, target, buffId, duration, SkillId, false);
    }

    /// <summary>Fires those of the skill's buffs that belong to the moment.</summary>
    /// <param name="character">The target, for buffs that go to it.</param>
    public void FireBuffs(Character character, SkillBuffTriggerType triggerType)
    {
        int[] ids = Condition.Info.BuffIDs;
        for (int i = 0; i < ids.Length; i++)
        {
            if (BuffMgr.GetBuffInfo(ids[i]) is not { } row || row.BuffTrg != (int)triggerType) continue;
            // A sure buff draws nothing.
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

    /// <summary>For every shot: scripts that fire by themselves call it too.</summary>
    public void ExposeCheck()
    {
        if (!Caster.IsStatsActive(CharacterStateType.Silenced) && Condition.Define.ExposeDist > VFixedPoint.Zero) Expose();
    }

    /// <summary>Exposes the caster for as long and as far as the map's rules say.</summary>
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
