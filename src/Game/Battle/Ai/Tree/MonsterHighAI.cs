/*
 * Moves a monster between patrolling, following and attacking. FindEnemyInSight stores the enemy
 * that FollowAndAttack and FollowTarget use later, so it has to be called before them. Patrol
 * steps are plain movement orders, while following and returning run as actions. The state tells
 * which order must be cancelled when the behaviour changes.
 */
using System.Collections.Generic;
using DravGame.AI.BTAction;
using DravGame.CharacterScript;

namespace DravGame;

/// <summary>AI of monsters that find, follow and attack enemies, and patrol meanwhile.</summary>
public sealed class MonsterHighAI : MonsterLowAI
{
    public enum PatrolState { Idle, Patrol, Attack, FollowTarget, Return }

    /// <summary>Squared distance, in units of the world, at which the monster counts as having reached a patrol point.</summary>
    static readonly VFixedPoint MinDis = VFixedPoint.Create(0.25f);

    readonly List<FixedPatrolInfo> patrolPoints = [];
    readonly WaitFrames waitPatrolTimer = new(15);
    readonly MovementOper moveOper = new();
    readonly FollowCharacter followCharacter;
    readonly NavmeshPath pathToDestination;
    PatrolState curState;
    /// <summary>
    /// Index of the point that the monster heads for or rests at. Fights leave it unchanged, so
    /// ReturnToPatrol can resume there.
    /// </summary>
    int curPointIndex;
    /// <summary>
    /// isReturnMove is true on the way from the last point to the first; waitForTimer is true
    /// during the rest at a point.
    /// </summary>
    bool isReturnMove, waitForTimer;
    Character? targetInSight;

    public MonsterHighAI(Character owner) : base(owner)
    {
        followCharacter = new FollowCharacter(this);
        pathToDestination = new NavmeshPath(this);
    }

    /// <summary>Appends points to the monster's patrol.</summary>
    public void SetPatrolPoints(List<PatrolInfo> points) => FixedPatrolInfo.Add(points, patrolPoints);

    /// <summary>Returns the nearest enemy that the monster sees; null for none.</summary>
    public Character? FindEnemyInSight()
    {
        targetInSight = null;
        // Starting from the squared sight range lets one comparison test both range and nearness.
        // An enemy exactly at the limit is not seen.
        VFixedPoint sight = Owner.Info[CharacterPropertyType.VRange], nearest = sight * sight;
        foreach (Character other in Owner.Engine.GetCharacters(CharacterType.All))
        {
            if (other.SameCamp(Owner) || !other.Alive || other is Barrel || !other.IsExposedToCamp(Owner.Camp) || !other.CanBeAimmedBy(Owner)) continue;
            VFixedPoint distance = (other.Position - Owner.Position).sqrMagnitude;
            if (distance < nearest) (targetInSight, nearest) = (other, distance);
        }
        return targetInSight;
    }

    public TreeStatus FollowAndAttack() =>
        LockAttackTarget() ? AttackNoMove() : targetInSight is not null ? FollowTarget() : TreeStatus.Failure;

    public override TreeStatus AttackNoMove()
    {
        // StopMove sets the state to Idle, so the next line can turn it into Attack in the same
        // call. In the other order, a patrolling monster would attack in state Idle.
        if (curState is PatrolState.Patrol or PatrolState.FollowTarget) StopMove();
        if (curState == PatrolState.Idle) curState = PatrolState.Attack;
        return base.AttackNoMove();
    }

    public TreeStatus FollowTarget()
    {
        if (targetInSight is null) return TreeStatus.Failure;
        curState = PatrolState.FollowTarget;
        // The target is set only when following starts; a nearer enemy found meanwhile does not
        // replace it until the action ends.
        if (!followCharacter.IsRunning) followCharacter.SetTarget(targetInSight);
        return Run(followCharacter);
    }

    /// <summary>Walks to the patrol point for which the monster was heading when it left its patrol.</summary>
    public TreeStatus ReturnToPatrol()
    {
        if (patrolPoints.Count == 0) return TreeStatus.Success;
        if (!pathToDestination.IsRunning) pathToDestination.SetDestination(patrolPoints[curPointIndex].Point);
        return Run(pathToDestination);
    }

    public bool IsRunToFar() => true;

    public void PatrolOrIdle()
    {
        if (patrolPoints.Count == 0) return;
        if (curState == PatrolState.Attack)
        {
            // Withdraws the weapon order, which would otherwise stay in force when no new order
            // follows, as during a rest.
            SendWeaponOper(null);
            curState = PatrolState.Idle;
        }
        if (!waitForTimer) Patrol();
        else if (waitPatrolTimer.Update())
        {
            waitForTimer = false;
            // A monster with a single patrol point stays there.
            curPointIndex = System.Math.Clamp(curPointIndex + (isReturnMove ? -1 : 1), 0, patrolPoints.Count - 1);
        }
    }

    public void StopMove()
    {
        moveOper.Stand();
        SendMoveOper(moveOper);
        curState = PatrolState.Idle;
    }

    void Patrol()
    {
        FixedPatrolInfo next = patrolPoints[curPointIndex];
        VInt3 way = next.Point - Owner.Position;
        // The limit is a squared distance, so 0.25 means that the monster is within half a unit of
        // the point.
        if (way.sqrMagnitude < MinDis)
        {
            // Turns at either end before the rest, so the step after it goes the right way: three
            // points are visited as 0, 1, 2, 1, 0.
            if (curPointIndex == (isReturnMove ? 0 : patrolPoints.Count - 1)) isReturnMove = !isReturnMove;
            waitPatrolTimer.SetWaitSecond(next.StopTime);
            waitForTimer = true;
            StopMove();
            return;
        }
        moveOper.Walk(way);
        SendMoveOper(moveOper);
        curState = PatrolState.Patrol;
    }
}
