using System.Collections.Generic;

namespace DravGame.AI.BTAction;

/// <summary>
/// AI action that walks to a point along a path, from corner to corner, as a player would with the stick. A new destination has no effect until the path is
/// planned again, usually at the next start.
/// </summary>
public class NavmeshPath : BTActionBase
{
    /// <summary>Number of updates without progress towards a corner of the path after which the path is planned again.</summary>
    const int Patience = 15;

    /// <summary>Distance, in units of the world, at which a character counts as having reached a corner of its path.</summary>
    static readonly VFixedPoint MinDis = VFixedPoint.Half;

    /// <summary>Distance, in units of the world, at which a character counts as having reached the end of its path.</summary>
    static readonly VFixedPoint MaxDis = VFixedPoint.Create(1.5f);

    readonly List<VInt3> pathPoints = [];
    readonly MovementOper moper = new();
    int curPtIndex, updatesWithoutProgress;
    VInt3 desPoint;
    VFixedPoint nearest;

    /// <summary>True after the character has fallen, when its path must be planned again.</summary>
    bool needCalcPath;

    /// <param name="ai">Receives the orders; null when the caller reads <see cref="MoveOper"/> instead.</param>
    public NavmeshPath(BtBaseAI? ai) : base(ai) => Type = AIBehaviourMode.State_Path_Destination;

    public MovementOper MoveOper => moper;

    public void SetCharOwner(Character character) => AIOwner = character;
    public void SetDestination(VInt3 desPoint) => this.desPoint = desPoint.AddV3Y(-BlockSmarter.OffsetHeight);

    /// <summary>True when a path leads all the way to the target point.</summary>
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
        Stand();
        IsRunning = false;
    }

    protected void Stand()
    {
        moper.Stand();
        Ai?.SendMoveOper(moper);
    }

    /// <summary>
    /// True when the character gets no nearer to the next corner of its path. After a push aside it could otherwise walk against a wall for ever.
    /// </summary>
    bool IsHeldUp()
    {
        if (!HasPath()) return false;
        VFixedPoint left = (AIOwner.Position - pathPoints[curPtIndex]).sqrMagnitude;
        if (left < nearest) (nearest, updatesWithoutProgress) = (left, 0);
        return ++updatesWithoutProgress > Patience;
    }

    void HeadFor(int corner) => (curPtIndex, nearest, updatesWithoutProgress) = (corner, VFixedPoint.MaxValue, 0);
}
