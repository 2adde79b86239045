using System.Collections.Generic;

namespace DravGame;

/// <summary>A patrol point in simulation coordinates, and the seconds to wait there.</summary>
public readonly record struct FixedPatrolInfo(VInt3 Point, VFixedPoint StopTime)
{
    /// <summary>Converts patrol points and appends them to a list. Skips points that are missing from the scene.</summary>
    public static void Add(List<PatrolInfo>? from, List<FixedPatrolInfo> to)
    {
        foreach (PatrolInfo info in from ?? [])
        {
            if (info.Point.Live() is { } point) to.Add(new FixedPatrolInfo(new VInt3(point.Position), VFixedPoint.Create(info.StopTime)));
        }
    }
}
