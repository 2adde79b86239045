using System.Collections.Generic;

namespace DravGame.AI.BTAction;

/// <summary>
/// Walks to a point as a player would with the stick, from corner to corner. The way is planned at the start; a new
/// destination counts from the next start on.
/// </summary>
public class NavmeshPath : BTActionBase
{
    /// <summary>Updates without getting nearer to a corner after which something must be in the way.</summary>
    const int Patience = 15;

    /// <summary>Distances at which a corner, and the last one, count as reached.</summary>
    static readonly VFixedPoint MinDis = VFixedPoint.Half, MaxDis = VFixedPoint.Create(1.5f);

    readonly List<VInt3> pathPoints = [];
    readonly MovementOper moper = new();
    int curPtIndex, updatesWithoutProgress;
    VInt3 desPoint;
    VFixedPoint nearest;

    /// <summary>The character fell, so its path has to be worked out again.</summary>
    bool needCalcPath;

    /// <param name="ai">Without one it gives no orders: its caller reads <see cref="MoveOper"/>.</param>
    public NavmeshPath(BtBaseAI? ai) : base(ai) => Type = AIBehaviourMode.State_Path_Destination;

    public MovementOper MoveOper => moper;

    public void SetCharOwner(Character character) => AIOwner = character;
    public void SetDestination(VInt3 desPoint) => this.desPoint = desPoint.AddV3Y(-BlockSmarter.OffsetHeight);

    /// <summary>True when the path leads all the way, and not only a part of it.</summary>
    public static bool IsReachable(VInt3 srcPt, VInt3 targetPt) => FloorPaths.IsReachable(srcPt, targetPt);

    public bool HasPath() => pathPoints.Count > 0;
    public bool IsLastPoint() => curPtIndex + 1 == pathPoints.Count;

    public bool IsReachToNext()
    {
        VFixedPoint reach = IsLastPoint() ? MaxDis : MinDis;
        return (AIOwner.Position - pathPoints[curPtIndex]).sqrMagnitude < reach * reach;
    }

    public void CalcPath()
    {
        FloorPaths.Find(AIOwner.Position, desPoint, pathPoints);
        HeadFor(0);
    }

    public override void Reset()
    {
        base.Reset();
        curPtIndex = 0;
    }

    public override void OnStart()
    {
        IsRunning = true;
        CalcPath();
    }

    public override TreeStatus OnUpdate()
    {
        if (AIOwner.IsFalling) needCalcPath = true;
        else if (needCalcPath || IsHeldUp())
        {
            needCalcPath = false;
            CalcPath();
        }
        if (!HasPath()) return TreeStatus.Failure;
        if (IsReachToNext())
        {
            if (IsLastPoint()) return TreeStatus.Success;
            HeadFor(curPtIndex + 1);
        }
        moper.Walk(pathPoints[curPtIndex] - AIOwner.Position);
        Ai?.SendMoveOper(moper);
        if (PlantedStance.Leave(AIOwner) is { } leave) Ai?.SendWeaponOper(leave);
        return TreeStatus.Running;
    }

    public override void OnStop()
    {
        moper.Stand();
        Ai?.SendMoveOper(moper);
        IsRunning = false;
    }

    /// <summary>Pushed aside, it would walk against a wall for ever.</summary>
    bool IsHeldUp()
    {
        if (!HasPath()) return false;
        VFixedPoint left = (AIOwner.Position - pathPoints[curPtIndex]).sqrMagnitude;
        if (left < nearest) (nearest, updatesWithoutProgress) = (left, 0);
        return ++updatesWithoutProgress > Patience;
    }

    void HeadFor(int corner) => (curPtIndex, nearest, updatesWithoutProgress) = (corner, VFixedPoint.MaxValue, 0);
}
