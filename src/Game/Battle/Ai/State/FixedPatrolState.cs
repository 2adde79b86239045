using System.Collections.Generic;

namespace DravGame;

/// <summary>AI state that walks back and forth between patrol points and waits at each.</summary>
public sealed class FixedPatrolState(StateBaseAI stateAI) : AIState(stateAI)
{
    public enum PatrolState { MovingToTargetPoint, StopAtPoint, MoveToNextPoint }

    /// <summary>Squared distance, in units of the world, at which the character counts as having reached a patrol point.</summary>
    static readonly VFixedPoint MinDis = VFixedPoint.Create(0.25f);

    readonly WaitFrames waitTimer = new(15);
    readonly List<FixedPatrolInfo> patrolPoints = [];
    readonly PlayerOper playerOper = new();
    readonly MovementOper moveOper = new();
    PatrolState patrolState;
    int curPointIndex, direction = 1;

    /// <summary>Appends points to the character's patrol.</summary>
    public void SetPatrolPoints(List<PatrolInfo>? points) => FixedPatrolInfo.Add(points, patrolPoints);

    public override void OnEnter()
    {
        base.OnEnter();
        (curPointIndex, patrolState, direction) = (0, PatrolState.MovingToTargetPoint, 1);
    }

    public override void OnUpdate()
    {
        if (patrolPoints.Count == 0) return;
        switch (patrolState)
        {
            case PatrolState.MovingToTargetPoint:
                Walk();
                break;
            case PatrolState.StopAtPoint:
                if (waitTimer.Update()) patrolState = PatrolState.MoveToNextPoint;
                break;
            case PatrolState.MoveToNextPoint:
                MoveToNext();
                patrolState = PatrolState.MovingToTargetPoint;
                break;
        }
    }

    public bool IsArriveToTargetPosition() => (patrolPoints[curPointIndex].Point - Owner.Position).sqrMagnitude < MinDis;
    public bool IsArriveToEnd() => curPointIndex == (direction > 0 ? patrolPoints.Count - 1 : 0);
    public void TurnDirection() => direction = -direction;

    /// <summary>Selects the next patrol point. A character with a single patrol point stays there.</summary>
    public void MoveToNext() => curPointIndex = System.Math.Clamp(curPointIndex + direction, 0, patrolPoints.Count - 1);

    /// <summary>Always false: a patrol never ends.</summary>
    public override bool Transition() => false;

    void Walk()
    {
        bool isEnd = false;
        if (IsArriveToTargetPosition())
        {
            isEnd = IsArriveToEnd();
            if (isEnd) TurnDirection();
            waitTimer.SetWaitSecond(patrolPoints[curPointIndex].StopTime);
            patrolState = PatrolState.StopAtPoint;
        }
        if (isEnd) moveOper.Stand();
        else moveOper.Walk(patrolPoints[curPointIndex].Point - Owner.Position);
        playerOper.MovementOper = moveOper;
        StateAI.SendOperToLocal(playerOper);
    }
}
