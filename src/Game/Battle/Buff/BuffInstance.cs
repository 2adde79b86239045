using System;

namespace DravGame.Skill;

/// <summary>
/// One buff on one character. Added again, it stacks and its time starts anew; only rows that say so come as several
/// side by side. One object serves many buffs in turn.
/// </summary>
public sealed partial class BuffInstance
{
    static readonly CommonPool<Damage> damages = CommonPool.CreatePool<Damage>();

    readonly Action<BuffInstance>? recycleAction;
    readonly Action exitAction, intervalAction;
    readonly Action<Character> fireCallback;
    readonly Predicate<Character> triggerPredicate;

    /// <summary>0 while none is set.</summary>
    int buffDurationTimer, buffIntervalTimer;

    int lastAdded; // logic frame

    /// <summary>How many areas of the map hold the buff on its carrier.</summary>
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

    /// <summary>The carrier.</summary>
    public Character Target { get; private set; } = null!;

    /// <summary>Who added it last, if anybody did, and by which skill.</summary>
    public Character? FromCharacter { get; private set; }

    public int FromSkillID { get; private set; }
    public int CurrentStackCount { get; private set; }

    /// <summary>Seconds, from when it was added last; below zero until it is removed.</summary>
    public VFixedPoint Duration { get; private set; }

    /// <summary>Seconds since it was added last.</summary>
    public VFixedPoint TimePassed => Engine.Dt * (Engine.Ticks - lastAdded);

    /// <summary>Its effects come again at every interval.</summary>
    public bool IsDOT { get; private set; }

    /// <summary>Its last steps run. Whatever these set off cannot end it once more.</summary>
    public bool IsEnding { get; private set; }

    public bool IsFinished { get; private set; }

    public void Init(TableSkillBuff info, Character target, BaseBuffScript script)
    {
        (Info, Target, Script) = (info, target, script);
        CurrentStackCount = AreaRefCount = 0;
        IsEnding = IsFinished = false;
    }

    /// <summary>Adds it once more, or for the first time. At the limit only the time starts anew.</summary>
    /// <param name="duration">Seconds; below zero until it is removed.</param>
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
        // A knock-down without a time left would show its carrier standing.
        VFixedPoint stateTime = duration < VFixedPoint.Zero ? VFixedPoint.MaxValue : duration;
        for (int i = 0; i < Info.SpecialStates.Length && !IsFinished; i++) Target.TurnOnState(Info.SpecialStates[i], stateTime);
    }

    /// <summary>Ends it before its time.</summary>
    public void Abort() => End(isAborted: true);

    public void FireEventEnd() => End(isAborted: false);

    /// <summary>Drops all references to characters.</summary>
    internal void Clear()
    {
        (Info, Target, Script) = (null!, null!, null!);
        FromCharacter = null;
    }

    /// <summary>Hurts somebody in the buff's name, or heals with an amount below zero.</summary>
    /// <returns>What came of it.</returns>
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
        // The last hit on somebody is remembered by others. A barrel lives on for a while without health.
        if (!victim.Alive || victim.CurrHP <= VFixedPoint.Zero) return dealt;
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

    /// <summary>Two skills change places while the buff lasts: once at the start, and back at the end.</summary>
    void ExchangeSkill()
    {
        if (Info.SwitchWeaponFrom < 1 || Info.SwitchWeaponTo < 1) return;
        if (Target.GetSkillByID(Info.SwitchWeaponFrom) is { } from && Target.GetSkillByID(Info.SwitchWeaponTo) is { } to)
            Target.ExchangeSkill(from.DefaultSlot, to.DefaultSlot);
    }
}
