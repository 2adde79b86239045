using System.Collections.Generic;

namespace DravGame;

/// <summary>A point of a patrol as the match has it, and the seconds to wait there.</summary>
public readonly record struct FixedPatrolInfo(VInt3 Point, VFixedPoint StopTime)
{
    /// <summary>Leaves out what has no place in the scene.</summary>
    public static void Add(List<PatrolInfo>? from, List<FixedPatrolInfo> to)
    {
        foreach (PatrolInfo info in from ?? [])
        {
            if (info.Point.Live() is { } point) to.Add(new FixedPatrolInfo(new VInt3(point.Position), VFixedPoint.Create(info.StopTime)));
        }
    }
}
