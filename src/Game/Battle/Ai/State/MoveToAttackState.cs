namespace DravGame;

/// <summary>AI state that moves to a place near a target and fires on the way. Without a target the character waits.</summary>
public class MoveToAttackState : AIState
{
    readonly WaitFrames updateMoveToPosTimer = new(6);
    readonly AttackState attackState;
    readonly MoveToPointState moveToPointState;

    public MoveToAttackState(StateBaseAI stateAI) : base(stateAI)
    {
        attackState = new AttackState(stateAI, true);
        moveToPointState = new MoveToPointState(stateAI);
    }

    protected Character? LockTarget { get; private set; }

    public void SetLockedTarget(Character target)
    {
        LockTarget = target;
        attackState.SetAttackTarget(target);
        moveToPointState.SetDestination(GetMoveToPos());
    }

    /// <summary>Returns the place to which the character moves: a point above its target.</summary>
    public virtual VInt3 GetMoveToPos() => LockTarget!.Position.SetV3Y(TurnAroundState.AroundHeight);

    /// <summary>True when the target is out of range, and also before the state was first entered.</summary>
    public bool IsTargetOutOfMyAttackRange() => !attackState.Active || !attackState.IsTargetInMyAttackRange();

    public override void OnEnter()
    {
        base.OnEnter();
        attackState.OnEnter();
        moveToPointState.OnEnter();
    }

    public override void OnUpdate()
    {
        if (LockTarget is null) return;
        if (updateMoveToPosTimer.Update()) moveToPointState.SetDestination(GetMoveToPos());
        if (moveToPointState.Transition()) moveToPointState.StopMove();
        else moveToPointState.OnUpdate();
        attackState.OnUpdate();
    }

    public override bool Transition() => false;
}

/// <summary>AI state that attacks from a place close to the character's summoner, on the side of the target.</summary>
public sealed class CircleMoveToAttackState(StateBaseAI stateAI) : MoveToAttackState(stateAI)
{
    public override VInt3 GetMoveToPos()
    {
        if (Owner.SummonOwner is not { } summoner)
        {
            MDebug.LogError("傀儡主武器AI的SummonOwner为null!");
            return VInt3.zero;
        }
        VInt3 side = (LockTarget!.Position - summoner.Position).Normalize() * TurnAroundState.AroundRadius;
        return (summoner.Position + side).AddV3Y(TurnAroundState.AroundHeight);
    }
}
