using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Movement task that walks to a place along a path. The path is planned again when the place moves away or an obstacle blocks the character.
/// </summary>
public sealed class AIMoveTaskNavigate(AIMoveUnit owner, Character puppet) : AIMoveTask(owner, puppet)
{
    public enum Status { PathFind, Navigate, PostWait, End }

    enum Progress { GoesOn, Arrived, Stuck }

    /// <summary>Frames without progress towards a corner of the path after which the path is planned again. Some nooks push a character to and fro.</summary>
    const int LongPatience = 15;

    /// <summary>Square of the share of one frame's step within which the end of the path counts as reached.</summary>
    static readonly VFixedPoint DistModulusSqr = VFixedPoint.Create(0.25f);

    /// <summary>Squared distance, in units of the world, that the destination may move before the path is planned again.</summary>
    static readonly VFixedPoint DestCheckRangeSqr = VFixedPoint.Create(16);

    /// <summary>Squared distance, in units of the world, at which a destination beside a wall counts as reached: the body cannot come closer.</summary>
    static readonly VFixedPoint BodySqr = VFixedPoint.Create(0.5f);

    /// <summary>Upward speed, in units of the world per second, above which a character counts as thrown into the air.</summary>
    static readonly VFixedPoint thrown = VFixedPoint.Create(3);

    readonly List<VInt3> corners = [];
    Status status = Status.End;

    /// <summary>Index of the path's corner to which the character walks.</summary>
    int next;

    VInt3 dest;
    int vainCount;

    /// <summary>Smallest squared distance that the character has had from the next corner of its path.</summary>
    VFixedPoint nearest;

    VFixedPoint postWaitTime, postWaitMaxTime;

    public void InitNavigate(VInt3 dest, VFixedPoint postWaitMaxTime) => (this.dest, this.postWaitMaxTime) = (dest, postWaitMaxTime);

    public override void StartTask(MovePurpose purpose)
    {
        base.StartTask(purpose);
        (status, postWaitTime) = (Status.PathFind, VFixedPoint.Zero);
    }

    /// <summary>Ends the movement task. Does not stop the character, which keeps its last movement input.</summary>
    public override void EndTask()
    {
        base.EndTask();
        dest = VInt3.zero;
    }

    public override bool IsTaskFinish() => status == Status.End;
    public override TaskType GetTaskType() => TaskType.Navigate;

    public override void Update(VFixedPoint dt)
    {
        if (Purpose == MovePurpose.TraceEnemy && Owner.Owner.IsTargetCanAttack())
        {
            status = Status.End;
            return;
        }
        // A spring on the way would throw the character back each time.
        if (Puppet.Velocity.y > thrown)
        {
            status = Status.End;
            if (Purpose == MovePurpose.PickItem) (Owner.Owner as AISurvivalAgent)?.GiveUpItem();
            return;
        }
        FollowGoal();
        switch (status)
        {
            case Status.PathFind:
                status = PathFind() ? Status.Navigate : Status.End;
                break;
            case Status.Navigate:
                Progress progress = Navigate(dt);
                if (progress != Progress.GoesOn) status = progress == Progress.Stuck ? Status.PathFind : Status.PostWait;
                break;
            case Status.PostWait:
                postWaitTime += dt;
                if (postWaitTime > postWaitMaxTime) status = Status.End;
                break;
        }
    }

    void FollowGoal()
    {
        VInt3 goal = Purpose switch
        {
            MovePurpose.TraceEnemy => Owner.Owner.GetAttackTargetPos(),
            MovePurpose.CureFriend when Owner.Owner is AISurvivalAgent agent => agent.GetFallenMatePos(),
            MovePurpose.PickItem when Owner.Owner is AISurvivalAgent agent => agent.GetItemPos(),
            _ => VInt3.zero,
        };
        if (goal == VInt3.zero || goal.XZSqrDistance(dest) < DestCheckRangeSqr) return;
        dest = goal;
        status = Status.PathFind;
    }

    bool PathFind()
    {
        FloorPaths.Find(Puppet.Position, dest, corners);
        GoTo(1);
        return corners.Count > 1;
    }

    Progress Navigate(VFixedPoint dt)
    {
        if (next == corners.Count) return Progress.Arrived;
        Owner.Owner.PlayerOper.WeaponOper ??= PlantedStance.Leave(Puppet);
        VFixedPoint step = Puppet.MoveSpeed * dt;
        VInt3 way = (corners[next] - Puppet.Position).SetV3Y(VFixedPoint.Zero);
        bool isLast = next == corners.Count - 1;
        if (IsStuck(dt) || IsInVain(way.sqrMagnitude))
        {
            if (!isLast || way.sqrMagnitude > BodySqr) return Progress.Stuck;
            Arrive();
        }
        else if (!isLast)
        {
            Owner.MoveTo(corners[next]);
            if (way.sqrMagnitude <= step * step) GoTo(next + 1);
        }
        else if (way.sqrMagnitude < DistModulusSqr * (step * step) || HasPassed(way)) Arrive();
        else Owner.MoveTo(corners[next]);
        return next == corners.Count ? Progress.Arrived : Progress.GoesOn;
    }

    void Arrive()
    {
        next++;
        Owner.Stop();
    }

    bool IsInVain(VFixedPoint distance)
    {
        if (distance < nearest) (nearest, vainCount) = (distance, 0);
        return ++vainCount > LongPatience;
    }

    void GoTo(int corner) => (next, nearest, vainCount) = (corner, VFixedPoint.MaxValue, 0);

    /// <summary>True when the end of the path lies behind the walking character.</summary>
    bool HasPassed(VInt3 way) => VInt3.Dot((corners[next] - corners[next - 1]).SetV3Y(VFixedPoint.Zero), way) <= VFixedPoint.Zero;
}
