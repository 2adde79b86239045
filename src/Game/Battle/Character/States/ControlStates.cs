namespace DravGame;

/// <summary>No skill can be cast.</summary>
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

/// <summary>No step can be taken.</summary>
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

/// <summary>Lies on the ground; stands up again during the last moments.</summary>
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

/// <summary>Flies or slides by a force that is not its own.</summary>
public sealed class PushState : CharacterState
{
    static readonly VFixedPoint drift = VFixedPoint.Create(5);

    /// <summary>Its height tells a throw, which ends on landing. What moves the character is its velocity.</summary>
    public VInt3 PushVelocity { get; set; }

    protected override void OnFinish()
    {
        VFixedPoint rest = Owner.IsFalling ? drift : VFixedPoint.Zero;
        Owner.Velocity = new VInt3(rest, Owner.Velocity.y, rest);
    }
}

/// <summary>Stands still as far as walking goes; whoever turned it on does the moving.</summary>
public sealed class DepositMoveState : CharacterState
{
    public VInt3 DepositVelocity;
}

/// <summary>Does not listen to its player.</summary>
public sealed class CharmState : CharacterState
{
    protected override void OnStart() => Owner.SkillComp?.ClearCach();
    protected override void OnFinish() => Owner.SkillComp?.ClearCach();
}

public sealed class ItemCooldownRemoved : CharacterState
{
    protected override void OnStart() =>
        Owner.Engine.MapScript?.GetLogicComponent<GameLogicItemSystem>()?.RemoveItemCooldown(Owner.PlayerIndex);
}
