using DravGame.AI.BTAction;

namespace DravGame;

/// <summary>AI of computer heroes in modes with camps and capture points.</summary>
public class TeamBattleHeroAI : NormalHeroAI
{
    readonly BackHome backHome;
    readonly RandomWalkAroundWithRange randomWalk;
    readonly EnemyNotInHome enemyNotInHome = new(null);
    readonly EnemyCloserThanAPT enemyCloserThanAPT = new(null, VFixedPoint.Zero);

    /// <summary>Point of the map that the hero fights for, chosen at random once a match; infinity until then.</summary>
    VInt3 curAttackDefensePoint = VInt3.infinity;

    public TeamBattleHeroAI(Character owner) : base(owner)
    {
        backHome = new BackHome(this);
        randomWalk = new RandomWalkAroundWithRange(this);
    }

    public bool IsBattleStartingForThisSecond(VFixedPoint second) => Now >= second;

    public void SetRandomWalkRange(VFixedPoint walkRadius) => randomWalk.SetAroundRadius(walkRadius);
    public void SetRandomWalkTime(VFixedPoint randomWalkTime) => randomWalk.SetKeepTime(randomWalkTime);
    public TreeStatus RandomWalkAround() => Run(randomWalk);

    public void FindEnemyNotInHome() => SearchPathTarget.AddDecorator(enemyNotInHome);

    /// <param name="ratio">Share of the hero's distance to one of the map's attack points. Enemies who are farther from the hero than that are left
    /// out.</param>
    public void FindEnemyCloserThenAttackPT(VFixedPoint ratio)
    {
        enemyCloserThanAPT.SetRatio(ratio);
        SearchPathTarget.AddDecorator(enemyCloserThanAPT);
    }

    /// <summary>True when the next cargo falls, or the capture point opens, in less than the given number of seconds.</summary>
    public bool IsTimeToOccupyDot(VFixedPoint waitTimeToOccupy) => Owner.Engine.MapScript switch
    {
        HourGlassOccupyMode { CurrentDot: { FallState: DotState.Falling } dot } => dot.ProduceInterval < waitTimeToOccupy,
        OccupyMode { Stage: OccupyMode.OccupyModeStageType.Active } mode => mode.ActiveCoolDown < waitTimeToOccupy,
        _ => false,
    };

    /// <summary>Returns the place to fight for: the goal that the mode gives the hero, else a point of the map.</summary>
    public VInt3 GetAttackDefensePoint()
    {
        if (Owner.Engine.MapScript.GoalOf(Owner) is { } goal) return goal;
        if (curAttackDefensePoint == VInt3.infinity && MapDataHolder.Instance.Live() is { } map)
            curAttackDefensePoint = map.GetAttackDefensePoint(Owner.Engine.RandomGenerator);
        return curAttackDefensePoint;
    }

    public bool IsReachToAttackDefensePoint(VFixedPoint range) => (Owner.Position - GetAttackDefensePoint()).sqrMagnitude <= range * range;

    /// <summary>True when the other camp holds the capture point and lacks at most the given percentage of full control.</summary>
    public bool IsPointNearlyLost(VFixedPoint lack)
    {
        if (Owner.Engine.MapScript is not OccupyMode { Stage: OccupyMode.OccupyModeStageType.Control } mode
            || (int)mode.ControlCampType == Owner.Camp) return false;
        VFixedPoint theirs = mode.ControlCampType == CampType.Camp1 ? mode.ControlProcess1 : mode.ControlProcess2;
        return (VFixedPoint.One - theirs) * 100 <= lack;
    }

    public VInt3 GetRandomPathPoint()
    {
        if (MapDataHolder.Instance.Live()?.AIPathPoints is { Count: > 0 } points)
            return new VInt3(points[Owner.Engine.RandomGenerator.Range(0, points.Count)].Position);
        MDebug.LogError("找策划配置占点地图的寻路点!");
        return VInt3.zero;
    }

    /// <summary>
    /// True when the hero has reached the place to fight for. It has to come closer when that place is a goal set by the mode than when it is a point of the
    /// map.
    /// </summary>
    public bool IsThere() => IsReachToAttackDefensePoint(Owner.Engine.MapScript.GoalOf(Owner) is null ? VFixedPoint.Create(3) : VFixedPoint.Create(1.5f));

    /// <summary>True while the mode gives the hero an area, such as the switch of a gun, that it must not leave even in a fight.</summary>
    public bool HasPost() => Owner.Engine.MapScript.PostOf(Owner) is not null;

    /// <summary>True while the hero stands in the camp of another team, which damages it.</summary>
    public bool IsInTheirCamp() => HealArea.IsHurting(Owner);

    public VInt3 GetSpwanPoint() => MapDataHolder.Instance.Live()?.GetCampAlivePoint(Owner.Camp) ?? VInt3.zero;

    /// <param name="hpRate">Health at which the hero may leave its spawn point, from 0 to <see cref="BtBaseAI.MaxHPValue"/> for full health.</param>
    public TreeStatus BackHome(VInt3 homePos, int hpRate)
    {
        if (!backHome.IsRunning)
        {
            backHome.SetDestination(homePos);
            backHome.SetHpRate(hpRate);
        }
        return Run(backHome);
    }

    public override void ResetStatus()
    {
        base.ResetStatus();
        ResetCandy();
        backHome.Reset();
        randomWalk.Reset();
    }
}
