using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>Manages all buffs of a match: decides who may carry which, and adds, finds and removes them.</summary>
public sealed partial class BuffMgr : BattleSystemBase
{
    const int InitialPoolSize = 200;

    /// <summary>Pools of buff effects, by <see cref="BuffActionType"/>.</summary>
    readonly CommonPool<BuffActionBase>[] actionPools =
        Array.ConvertAll(Enum.GetValues<BuffActionType>(), static type => CommonPool.CreatePool(() => BuffActionBase.Create(type)));

    /// <summary>Buffs that have ended since the last update. The next update recycles them, so that callers who hold one can still read it.</summary>
    readonly List<BuffInstance> ended = [];

    /// <summary>Pool of plain scripts, for the many buffs whose row names no script. Plain scripts keep no state after their buff has ended.</summary>
    readonly CommonPool<BaseBuffScript> plainScripts = CommonPool.CreatePool<BaseBuffScript>(InitialPoolSize);

    CommonPool<BuffInstance> buffPool = null!;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        buffPool = CommonPool.CreatePool(() => new BuffInstance(engine, RemoveAndRecycle), InitialPoolSize);
        // Loads the buff scripts now, to avoid a delay at the first shot of the match.
        BuffFamily.CreateScript("");
        BattleEvents.CharacterDie.Register(OnEventDie);
        BattleEvents.CharacterAssistKill.Register(OnEventAssistantKill);
        BattleEvents.CharacterLevelUp.Register(OnEventlevelUp);
    }

    /// <summary>Recycles ended buffs. Running buffs need no update: they use the timers of the match.</summary>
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

    /// <summary>Adds a buff for the duration in its row. Returns null when the target cannot have it.</summary>
    public BuffInstance? AddBuff(Character? caster, Character? target, int id, int fromSkillID, bool ignoreTypeCheck) =>
        GetBuffInfo(id) is { } row ? AddBuff(caster, target, id, CalcBuffDuraion(target, row), fromSkillID, ignoreTypeCheck) : null;

    /// <param name="duration">Seconds; below 0 to stay until removed.</param>
    /// <param name="fromSkillID">ID of the skill that adds the buff; 0 for none.</param>
    /// <param name="ignoreTypeCheck">True to allow types of characters that the row excludes.</param>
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

    /// <summary>Returns a character's newest buff with an ID, even one that is ending.</summary>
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

    /// <summary>Returns how many buffs with an ID run side by side. The stacks of one buff count once.</summary>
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

    /// <summary>Returns a character's buffs, oldest first. Removed buffs are null in the list until the character's next update.</summary>
    public List<BuffInstance?> GetAttachedBuffs(Character? target)
    {
        if (target is null) MDebug.LogError("GetAttachedBuffs NPE");
        return target?.SkillComp?.GetAttachedBuffs() ?? [];
    }

    /// <summary>Ends a character's buff. Of several with the same ID it ends the newest.</summary>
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
        // A buff that is ending cannot be added again: its own last hooks might do that.
        if (buff is { IsEnding: true }) return buff;
        if (buff is null)
        {
            buff = buffPool.Spawn();
            buff.Init(row, target, row.BuffScript == "" ? plainScripts.Spawn() : BuffFamily.CreateScript(row.BuffScript));
            target.Addbuff(buff);
        }
        buff.Stack(duration, caster, fromSkillID);
        if (!buff.IsFinished) ShowIcon(buff);
        return buff;
    }

    void RemoveAndRecycle(BuffInstance buff)
    {
        if (OtherOf(buff) is { } other) ShowIcon(other);
        else ShowIcon(buff, 0, VFixedPoint.Zero);
        buff.Target.SkillComp?.RemoveBuff(buff);
        ended.Add(buff);
    }

    /// <summary>Returns the newest running buff that shares the icon of an ended one, as buffs side by side do; null for none.</summary>
    static BuffInstance? OtherOf(BuffInstance ended)
    {
        if (!ended.Info.IsSuperposition) return null;
        foreach (BuffInstance buff in BuffsOf(ended.Target))
        {
            if (buff.Info.ID == ended.Info.ID) return buff;
        }
        return null;
    }
}
