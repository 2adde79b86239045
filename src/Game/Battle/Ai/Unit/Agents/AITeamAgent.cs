using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Agent of heroes in team matches. Tells the behaviour tree whether the map's doors are open, and where to go. No row of the character table uses it.
/// </summary>
public class AITeamAgent(string aiName, Character puppet) : AIAgent(aiName, puppet)
{
    /// <summary>True once the time has come at which the map's doors open. Read by behaviour trees.</summary>
    public bool IsDoorOpen;

    public override AIAttackUnit CreateAttackUnit() => new AIAttackUnitTeamHero(this, Puppet);

    /// <param name="openTime">Match time in seconds at which the map's doors open.</param>
    public TreeStatus GetDoorInfo(float openTime)
    {
        IsDoorOpen |= Engine.Dt * Engine.Ticks > VFixedPoint.Create(openTime);
        return TreeStatus.Success;
    }

    public VInt3 GetHomePos() => VInt3.zero;
    public VInt3 GetOccupyPoint() => OneOf(MapDataHolder.Instance.Live()?.AttackDefensePts, "团战地图AI攻防点没有配!");
    public VInt3 GetTacticsPoint() => OneOf(MapDataHolder.Instance.Live()?.AIPathPoints, "团战地图AI战术点没有配!");

    VInt3 OneOf(List<Placement>? points, string complaint)
    {
        if (points is { Count: > 0 }) return new VInt3(points[Engine.RandomGenerator.Range(0, points.Count)].Position);
        if (points is not null) MDebug.LogError(complaint);
        return VInt3.zero;
    }
}

/// <summary>Agent of heroes who know when the capture point can be taken.</summary>
public sealed class AITeamOccupyDotAgent(string aiName, Character puppet) : AITeamAgent(aiName, puppet)
{
    public bool IsNeedToOccupy() => Engine.MapScript is OccupyMode { Stage: OccupyMode.OccupyModeStageType.Active };
}

/// <summary>Agent of heroes who know when cargo is falling.</summary>
public sealed class AITeamHourGlassAgent(string aiName, Character puppet) : AITeamAgent(aiName, puppet)
{
    public bool IsNeedToOccupy() => Engine.MapScript is HourGlassOccupyMode { CurrentDot.FallState: DotState.Falling };
}
