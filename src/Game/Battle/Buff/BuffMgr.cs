using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>All buffs of a match: who may carry which, how they come, are found and go.</summary>
public sealed partial class BuffMgr : BattleSystemBase
{
    const int InitialPoolSize = 200;

    /// <summary>By <see cref="BuffActionType"/>.</summary>
    readonly CommonPool<BuffActionBase>[] actionPools =
        Array.ConvertAll(Enum.GetValues<BuffActionType>(), static type => CommonPool.CreatePool(() => BuffActionBase.Create(type)));

    /// <summary>Whoever has a hand on a buff while it ends can go on reading it until the next frame.</summary>
    readonly List<BuffInstance> ended = [];

    /// <summary>Most buffs do only what their rows say. Their scripts remember nothing once they have ended.</summary>
    readonly CommonPool<BaseBuffScript> plainScripts = CommonPool.CreatePool<BaseBuffScript>(InitialPoolSize);

    CommonPool<BuffInstance> buffPool = null!;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        buffPool = CommonPool.CreatePool(() => new BuffInstance(engine, RemoveAndRecycle), InitialPoolSize);
        // Looks for the scripts now, and not when the first shot is fired.
        BuffFamily.CreateScript("");
        BattleEvents.CharacterDie.Register(OnEventDie);
        BattleEvents.CharacterAssistKill.Register(OnEventAssistantKill);
        BattleEvents.CharacterLevelUp.Register(OnEventlevelUp);
    }

    /// <summary>Buffs run on the timers of the match; here the ended ones only go back.</summary>
    public override void OnUpdate(VFixedPoint dt)
    {
        for (int i = 0; i < ended.Count; i++)
        {
            if (ended[i].Info.BuffScript == "") plainScripts.Recycle(ended[i].Script);
            ended[i].Clear();
            buffPool.Recycle(ended[i]);
        }
        ended.Clear();
    }

    public static TableSkillBuff? GetBuffInfo(int buffID) => TableSkillBuffScriptable.Get()?.GetData(buffID);

    public static void Preload(int id, int skinId, int poolCount)
    {
        if (GetBuffInfo(id) is { } row) CmtMgr.Preload(row.CmtID, skinId, poolCount, 0);
    }

    /// <summary>Adds a buff for as long as its row says. Null when the target cannot have it.</summary>
    public BuffInstance? AddBuff(Character? caster, Character? target, int id, int fromSkillID, bool ignoreTypeCheck) =>
        GetBuffInfo(id) is { } row ? AddBuff(caster, target, id, CalcBuffDuraion(target, row), fromSkillID, ignoreTypeCheck) : null;

    /// <param name="duration">Seconds; below zero until it is removed.</param>
    /// <param name="fromSkillID">0 when no skill brings it.</param>
    /// <param name="ignoreTypeCheck">Gives it also to kinds of characters that the row leaves out.</param>
    public BuffInstance? AddBuff(Character? caster, Character? target, int id, VFixedPoint duration, int fromSkillID, bool ignoreTypeCheck)
    {
        if (GetBuffInfo(id) is not { } row) return null;
        if (target is null)
        {
            MDebug.LogError("Add Buff: Target is null!");
            return null;
        }
        if (!target.Alive || duration == VFixedPoint.Zero) return null;
        if (row.CanBePurified && target.IsStatsActive(CharacterStateType.Immune)) return null;
        if (!ignoreTypeCheck && !IsValidCharacterType(target, row)) return null;
        if (row.IsSuperposition && GetBuffCount(target, id) >= row.MaxStackTimes) return null;
        return InternalAddBuff(caster, target, row, duration, fromSkillID);
    }

    public static bool IsValidCharacterType(Character target, TableSkillBuff row)
    {
        foreach (int type in row.AffectChrType)
        {
            if (type == (int)CharacterType.All || type == (int)target.Type) return true;
        }
        return false;
    }

    /// <summary>The newest with that id, also one that is ending.</summary>
    public BuffInstance? FindBuff(Character? target, int id)
    {
        if (target is null) MDebug.LogError("FindBuff: Target is null!");
        return target?.FindBuff(id);
    }

    public static bool IsBuffFinished(BuffInstance? buff) => buff is null || buff.IsFinished || !buff.Target.Alive;

    public bool IsCharacterHasBuff(Character? target, int id)
    {
        if (target is null) MDebug.LogError("IsCharacterHasBuff: Target is null!");
        return !IsBuffFinished(target?.FindBuff(id));
    }

    /// <summary>How many run side by side. The stacks of one buff count once.</summary>
    public int GetBuffCount(Character? target, int id)
    {
        if (target is null) MDebug.LogError("GetBuffCount: Target is null!");
        int count = 0;
        foreach (BuffInstance buff in BuffsOf(target))
        {
            if (buff.Info.ID == id) count++;
        }
        return count;
    }

    /// <summary>In the order in which they came; with gaps.</summary>
    public List<BuffInstance?> GetAttachedBuffs(Character? target)
    {
        if (target is null) MDebug.LogError("GetAttachedBuffs NPE");
        return target?.SkillComp?.GetAttachedBuffs() ?? [];
    }

    /// <summary>Only the newest with that id.</summary>
    public void RemoveBuff(Character? target, int buffID)
    {
        if (target is null) MDebug.LogError("RemoveBuff: Target is null!");
        else target.FindBuff(buffID)?.Abort();
    }

    public CommonPool<BuffActionBase> GetActionPool(BuffActionType type) => actionPools[(int)type];

    public void ForeachCharacters(Predicate<Character> predicate, Action<Character> action, CharacterType type)
    {
        foreach (Character c in Engine.GetCharacters(type))
        {
            if (predicate(c)) action(c);
        }
    }

    BuffInstance InternalAddBuff(Character? caster, Character target, TableSkillBuff row, VFixedPoint duration, int fromSkillID)
    {
        LockstepManager.GetLogger()?.LogBuff(target.CharacterIndex, caster?.CharacterIndex ?? 0, row.ID, false);
        BuffInstance? buff = row.IsSuperposition ? null : target.FindBuff(row.ID);
        // What it set off at its end may bring the same buff: that comes to nothing.
        if (buff is { IsEnding: true }) return buff;
        if (buff is null)
        {
            buff = buffPool.Spawn();
            buff.Init(row, target, row.BuffScript == "" ? plainScripts.Spawn() : BuffFamily.CreateScript(row.BuffScript));
            target.Addbuff(buff);
        }
        buff.Stack(duration, caster, fromSkillID);
        if (!buff.IsFinished) ShowIcon(buff, buff.CurrentStackCount, duration);
        return buff;
    }

    void RemoveAndRecycle(BuffInstance buff)
    {
        ShowIcon(buff, 0, VFixedPoint.Zero);
        buff.Target.SkillComp?.RemoveBuff(buff);
        ended.Add(buff);
    }
}
