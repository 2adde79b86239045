using System;

namespace DravGame;

/// <summary>
/// A condition of a character that is on for a time, or without limit. A character keeps one object for each type that it ever
/// needed. Most types are plain flags, whose effect lies in the code that asks for them.
/// </summary>
public class CharacterState
{
    public static readonly int NumTotalStates = Enum.GetValues<CharacterStateType>().Length;

    /// <summary>Factor by which the state AbsorbBall increases the distance from which experience balls fly to the character.</summary>
    public const int IncreaseAbsorbRate = 3;

    static readonly VFixedPoint Endless = VFixedPoint.Create(-1);

    /// <summary>Seconds since the character's state was turned on.</summary>
    VFixedPoint internalTime;
    /// <summary>Seconds that the character's state lasts in all; -1 for unlimited.</summary>
    VFixedPoint duration;
    /// <summary>Activities that keep the state on, also when its time is over.</summary>
    Activity holds;

    public Character Owner { get; private set; } = null!;
    public CharacterStateType Type { get; private set; }
    public bool IsActive { get; private set; }

    public static CharacterState Create(Character owner, CharacterStateType type)
    {
        CharacterState state = New(type);
        state.Owner = owner;
        state.Type = type;
        return state;
    }

    public static bool IsInfinite(VFixedPoint time) => time < VFixedPoint.Zero;

    /// <summary>Turns the state off and raises the events for that, even if it was off already.</summary>
    public void Init() => StateOffEnter();

    /// <summary>Turns the state on. A state that is on already is never shortened.</summary>
    /// <param name="time">Seconds from now; below zero for unlimited.</param>
    public virtual void TurnOnState(VFixedPoint time)
    {
        if (IsInfinite(time)) duration = Endless;
        else if (!IsActive || !IsInfinite(duration) && GetTimeLeft() <= time) duration = internalTime + FMath.Min(time, VFixedPoint.MaxValue - internalTime);
        if (!IsActive) StateOnEnter();
    }

    /// <summary>Turns the state off, or lets it last only as long as the activities that hold it.</summary>
    public virtual void TurnOffState()
    {
        if (holds != Activity.None) duration = internalTime;
        else if (IsActive) StateOffEnter();
    }

    /// <summary>Keeps the state on during an activity. Whatever else turns the state on or off meanwhile counts when that ends.</summary>
    public void Hold(Activity activity)
    {
        holds |= activity;
        TurnOnState(VFixedPoint.Zero);
    }

    /// <summary>Ends what <see cref="Hold"/> has begun. The state stays on for the rest of its time.</summary>
    public void Release(Activity activity)
    {
        holds &= ~activity;
        if (IsOver) TurnOffState();
    }

    public void Update(VFixedPoint dt)
    {
        if (!IsActive) return;
        internalTime += dt;
        if (IsOver) TurnOffState();
        else OnUpdate(dt);
    }

    /// <summary>True when the time is over and no activity holds the state.</summary>
    bool IsOver => holds == Activity.None && !IsInfinite(duration) && internalTime >= duration;

    /// <summary>Returns the seconds until the state ends; -1 when the state is off or unlimited.</summary>
    public VFixedPoint GetTimeLeft() =>
        IsActive && !IsInfinite(duration) ? FMath.Max(VFixedPoint.Zero, duration - internalTime) : Endless;

    /// <summary>True when the state is off or its time is over. Also true for an unlimited state, although that still lasts.</summary>
    public bool IsFinish() => GetTimeLeft() <= VFixedPoint.Zero;

    public float GetLeftPercent() => duration == VFixedPoint.Zero || IsFinish() ? 0 : GetTimeLeft().ToFloat / duration.ToFloat;

    protected virtual void OnStart() { }
    protected virtual void OnUpdate(VFixedPoint dt) { }
    protected virtual void OnFinish() { }

    void StateOnEnter()
    {
        IsActive = true;
        Owner.OnStateChange(Type, true);
        OnStart();
        BattleEvents.CharacterBuffStateOn.Trigger(Owner, Type);
    }

    void StateOffEnter()
    {
        internalTime = duration = VFixedPoint.Zero;
        IsActive = false;
        Owner.OnStateChange(Type, false);
        OnFinish();
        BattleEvents.CharacterBuffStateOff.Trigger(Owner, Type);
    }

    static CharacterState New(CharacterStateType type) => type switch
    {
        CharacterStateType.Disarm => new DisarmState(),
        CharacterStateType.Blind => new BlindState(),
        CharacterStateType.Crippled => new CrippledState(),
        CharacterStateType.ForceStopWalk => new ForceStopWalkState(),
        CharacterStateType.ReduceHeight => new KnockDownState(),
        CharacterStateType.Push => new PushState(),
        CharacterStateType.AutoCast => new AutoCastState(),
        CharacterStateType.Transparent => new TransparentState(),
        CharacterStateType.Expose => new ExposeState(),
        CharacterStateType.ControlVRange => new ControlVRangeState(),
        CharacterStateType.HeadShot => new HeadShotState(),
        CharacterStateType.ThroughWall => new ThroughWallState(),
        CharacterStateType.ForceVisible or CharacterStateType.ForceVisibleOnRadar => new ForceVisibleState(),
        CharacterStateType.EasyHeadShot => new EasyHeadShotState(),
        CharacterStateType.DepositMove => new DepositMoveState(),
        CharacterStateType.Charm => new CharmState(),
        CharacterStateType.ItemCooldownRemoved => new ItemCooldownRemoved(),
        CharacterStateType.ForceLockTarget => new ForceLockTargetState(),
        CharacterStateType.Grass => new GrassBuffState(),
        _ => new CharacterState(),
    };
}
