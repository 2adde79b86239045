using System;

namespace DravGame.Skill;

/// <summary>
/// One buff on one character. Adding the buff again stacks it and restarts its time; only some rows allow several side by side. Instances are pooled.
/// </summary>
public sealed partial class BuffInstance
{
    static readonly CommonPool<Damage> damages = CommonPool.CreatePool<Damage>();

    readonly Action<BuffInstance>? recycleAction;
    readonly Action exitAction, intervalAction;
    readonly Action<Character> fireCallback;
    readonly Predicate<Character> triggerPredicate;

    /// <summary>ID of the timer that ends the buff; 0 for none.</summary>
    int buffDurationTimer;

    /// <summary>ID of the timer that calls the buff at each interval; 0 for none.</summary>
    int buffIntervalTimer;

    int lastAdded; // logic frame

    /// <summary>Number of map areas that keep the buff on its carrier.</summary>
    public int AreaRefCount;

    public BuffInstance(BattleEngine engine, Action<BuffInstance>? recycleStrategy)
    {
        Engine = engine;
        recycleAction = recycleStrategy;
        exitAction = FireEventEnd;
        intervalAction = OnBuffInterval;
        fireCallback = FireCallback;
        triggerPredicate = IsInReach;
    }

    public BattleEngine Engine { get; }
    public BuffMgr Manager => Engine.BuffMgr;
    public TableSkillBuff Info { get; private set; } = null!;
    public BaseBuffScript Script { get; private set; } = null!;
    public BuffEffect Effect { get; } = new();

    /// <summary>The character who carries the buff.</summary>
    public Character Target { get; private set; } = null!;

    /// <summary>The character who added the buff last; null for none.</summary>
    public Character? FromCharacter { get; private set; }

    /// <summary>ID of the skill that added the buff last; 0 for none.</summary>
    public int FromSkillID { get; private set; }

    public int CurrentStackCount { get; private set; }

    /// <summary>Seconds that the buff lasts after it was last added; below 0 when it stays until it is removed.</summary>
    public VFixedPoint Duration { get; private set; }

    /// <summary>Seconds since the buff was last added.</summary>
    public VFixedPoint TimePassed => Engine.Dt * (Engine.Ticks - lastAdded);

    /// <summary>
    /// Seconds for which the buff still keeps its carrier's states on. A buff without an end has a negative duration. Its states get the largest duration
    /// instead, or a knocked-down carrier would be shown standing.
    /// </summary>
    VFixedPoint StateTime => Duration < VFixedPoint.Zero ? VFixedPoint.MaxValue : Duration - TimePassed;

    /// <summary>True when the buff's effects are repeated at intervals.</summary>
    public bool IsDOT { get; private set; }

    /// <summary>True while the buff reverts its effects and calls its last hooks. Further attempts to end the buff are ignored meanwhile.</summary>
    public bool IsEnding { get; private set; }

    public bool IsFinished { get; private set; }

    public void Init(TableSkillBuff info, Character target, BaseBuffScript script)
    {
        (Info, Target, Script) = (info, target, script);
        CurrentStackCount = AreaRefCount = 0;
        IsEnding = IsFinished = false;
    }

    /// <summary>Adds the buff for the first time or once more. At the stack limit only the time starts anew.</summary>
    /// <param name="duration">Seconds; below 0 to stay until removed.</param>
    public void Stack(VFixedPoint duration, Character? fromCharacter, int fromSkillID)
    {
        (FromCharacter, FromSkillID) = (fromCharacter, fromSkillID);
        (Duration, lastAdded) = (duration, Engine.Ticks);
        Engine.Timer.Clear(ref buffDurationTimer);
        if (duration > VFixedPoint.Zero) buffDurationTimer = Engine.Timer.SetTimer(duration, exitAction);
        int before = CurrentStackCount, limit = Math.Max(1, Info.MaxStackTimes);
        CurrentStackCount = Math.Min(before + 1, limit);
        if (before == 0) OnBuffStart();
        if (!IsFinished) Script.OnStack();
        if (!IsFinished && before > 0 && before < limit) Script.OnFireBuffAction();
        for (int i = 0; i < Info.SpecialStates.Length && !IsFinished; i++) Target.TurnOnState(Info.SpecialStates[i], StateTime);
    }

    /// <summary>Turns a state of the carrier on again for the rest of the buff's time. Does nothing when the buff does not come with that state.</summary>
    public void Renew(CharacterStateType state)
    {
        if (!IsEnding && !IsFinished && StateTime > VFixedPoint.Zero && Array.IndexOf(Info.SpecialStates, state) >= 0) Target.TurnOnState(state, StateTime);
    }

    /// <summary>Ends the buff before its time.</summary>
    public void Abort() => End(isAborted: true);

    public void FireEventEnd() => End(isAborted: false);

    /// <summary>Drops all references to characters, before the buff goes back to its pool.</summary>
    internal void Clear()
    {
        (Info, Target, Script) = (null!, null!, null!);
        FromCharacter = null;
    }

    /// <summary>Damages a character on behalf of the buff, or heals with an amount below 0.</summary>
    /// <returns>The damage dealt, after all changes by the victim and its buffs.</returns>
    public VFixedPoint DealDamage(Character victim, VFixedPoint amount, Character? caster, int skillID = 0, DamageType type = 0,
        bool isVital = false, bool ignorePopupCd = false)
    {
        Damage damage = damages.Spawn();
        damage.Amount = amount;
        damage.Caster = caster;
        damage.SkillID = skillID;
        damage.BuffID = Info.ID;
        damage.IsVital = isVital;
        damage.IgnorePopupCd = ignorePopupCd;
        damage.MarkAsType(type);
        victim.TakeDamage(damage);
        VFixedPoint dealt = damage.Amount;
        // The record of a deadly hit is not recycled, since other objects keep a reference to it.
        if (!victim.IsLiving) return dealt;
        damage.Reset();
        damages.Recycle(damage);
        return dealt;
    }

    void OnBuffStart()
    {
        IsDOT = Info.EffectTrgInterval > VFixedPoint.Zero;
        Script.Enter(this);
        if (!IsFinished) OnBuffCallback(BuffCallbackType.Start);
        if (IsFinished) return;
        this.CallSafely(static buff => buff.FireHUD());
        ExchangeSkill();
        if (IsFinished) return;
        if (!IsDOT) Script.OnFireBuffAction();
        else
        {
            buffIntervalTimer = Engine.Timer.SetTimer(Info.EffectTrgInterval, intervalAction, Info.EffectTrgInterval, true);
            OnBuffInterval();
        }
    }

    void OnBuffInterval()
    {
        OnBuffCallback(BuffCallbackType.Interval);
        if (!IsFinished) Script.OnBuffInterval();
        if (!IsFinished) Script.OnFireBuffAction();
    }

    void End(bool isAborted)
    {
        if (IsEnding || IsFinished) return;
        IsEnding = true;
        if (isAborted) OnBuffCallback(BuffCallbackType.Abort);
        Effect.CallSafely(static (effect, buff) => effect.Clear(buff), this);
        Script.OnStopBuffAction();
        ExchangeSkill();
        OnBuffCallback(BuffCallbackType.Finish);
        Script.OnEnd();
        Engine.Timer.Clear(ref buffDurationTimer);
        Engine.Timer.Clear(ref buffIntervalTimer);
        IsFinished = true;
        recycleAction?.Invoke(this);
    }

    /// <summary>Swaps two skills of the carrier while the buff lasts. Called at the start, and at the end to swap them back.</summary>
    void ExchangeSkill()
    {
        if (Info.SwitchWeaponFrom < 1 || Info.SwitchWeaponTo < 1) return;
        if (Target.GetSkillByID(Info.SwitchWeaponFrom) is { } from && Target.GetSkillByID(Info.SwitchWeaponTo) is { } to)
            Target.ExchangeSkill(from.DefaultSlot, to.DefaultSlot);
    }
}
