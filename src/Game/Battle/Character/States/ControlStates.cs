namespace DravGame;

/// <summary>State in which the character cannot cast skills.</summary>
public sealed class DisarmState : CharacterState
{
    public override void TurnOnState(VFixedPoint time)
    {
        if (!Owner.IsStatsActive(CharacterStateType.Tumbler)) base.TurnOnState(time);
    }

    protected override void OnStart() => DropSkills();
    protected override void OnFinish() => DropSkills();

    void DropSkills()
    {
        Owner.SkillComp?.StopAllSkills();
        Owner.SkillComp?.ClearCach();
    }
}

/// <summary>State in which the character cannot walk.</summary>
public sealed class CrippledState : CharacterState
{
    public override void TurnOnState(VFixedPoint time)
    {
        Owner.Velocity = VInt3.zero;
        base.TurnOnState(time);
    }
}

public sealed class ForceStopWalkState : CharacterState
{
    protected override void OnStart() => Owner.IsForceStopWalking = true;
    protected override void OnFinish() => Owner.IsForceStopWalking = false;
}

/// <summary>State of a character that was knocked down. It gets up during the last moments of the state.</summary>
public sealed class KnockDownState : CharacterState
{
    public static readonly VFixedPoint MinAnimTime = VFixedPoint.Create(0.8f);

    public override void TurnOnState(VFixedPoint time)
    {
        if (!Owner.IsStatsActive(CharacterStateType.Tumbler)) base.TurnOnState(time);
    }

    protected override void OnStart()
    {
        Owner.EyeRelativePos = VInt3.up * (Character.EyeHeight * VFixedPoint.Half);
        Owner.AnimComp.CallSafely(static model => model.SetKnockDown(true));
        SyncAnimation();
    }

    protected override void OnUpdate(VFixedPoint dt) => SyncAnimation();

    protected override void OnFinish()
    {
        Owner.EyeRelativePos = VInt3.up * Character.EyeHeight;
        Owner.AnimComp.CallSafely(static model => model.SetKnockDown(false));
    }

    void SyncAnimation()
    {
        if (GetTimeLeft() <= MinAnimTime) Owner.AnimComp.CallSafely(static model => model.SetKnockDown(false));
    }
}

/// <summary>State in which a push moves the character.</summary>
public sealed class PushState : CharacterState
{
    /// <summary>Horizontal speed in units per second that a character in the air keeps at most when the push ends.</summary>
    static readonly VFixedPoint drift = VFixedPoint.Create(5);

    /// <summary>Seconds until the newest push ends; below zero for never. The state lasts longer when an earlier push was longer.</summary>
    VFixedPoint pushLeft;

    /// <summary>Velocity in units per second with which the push began. It does not change later. If it points upwards, the push ends on landing.</summary>
    public VInt3 PushVelocity { get; set; }

    public override void TurnOnState(VFixedPoint time)
    {
        pushLeft = time;
        base.TurnOnState(time);
    }

    protected override void OnUpdate(VFixedPoint dt)
    {
        if (IsInfinite(pushLeft)) return;
        pushLeft = FMath.Max(VFixedPoint.Zero, pushLeft - dt);
        // Whoever drifts on in the air must stop on landing, too.
        if (pushLeft == VFixedPoint.Zero) Brake();
    }

    protected override void OnFinish() => Brake();

    /// <summary>Stops the character where the push ends. In the air it drifts on.</summary>
    void Brake()
    {
        VInt3 ahead = Owner.Velocity.SetV3Y(VFixedPoint.Zero);
        VInt3 rest = Owner.IsFalling ? ahead.Normalize() * FMath.Min(ahead.magnitude, drift) : VInt3.zero;
        Owner.Velocity = rest.SetV3Y(Owner.Velocity.y);
    }
}

/// <summary>State in which the character does not move by itself. The code that has turned the state on moves it.</summary>
public sealed class DepositMoveState : CharacterState
{
    public VInt3 DepositVelocity;
}

/// <summary>State in which the character ignores the operations of its player.</summary>
public sealed class CharmState : CharacterState
{
    /// <summary>Whether the AI controls the character after the charm, too.</summary>
    public bool IsAIAfterwards;

    protected override void OnStart() => Owner.SkillComp?.ClearCach();
    protected override void OnFinish() => Owner.SkillComp?.ClearCach();
}

public sealed class ItemCooldownRemoved : CharacterState
{
    protected override void OnStart() =>
        Owner.Engine.MapScript?.GetLogicComponent<GameLogicItemSystem>()?.RemoveItemCooldown(Owner.PlayerIndex);
}
