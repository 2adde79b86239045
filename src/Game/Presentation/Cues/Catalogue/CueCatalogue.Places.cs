using System;

namespace DravGame;

// Places of the world, null where there is none, and directions.
public abstract partial class CueCatalogue
{
    /// <summary>Null for who has no such point.</summary>
    protected static Func<ListedCue, Vec3?> PlaceOf(eHangPoint point, Vec3 offset = default) =>
        cue => cue.Point(point)?.Placement.Position + offset;

    protected static readonly Func<ListedCue, Vec3>
        Face = static cue => cue.Info.Owner?.FaceDirection.vec3 ?? default,
        Aim = static cue => cue.Info.Owner?.AimingVector.vec3 ?? default,
        AlongTheBarrel = static cue => cue.Point(eHangPoint.Trajectory)?.Placement.Position - cue.Point(eHangPoint.Fire)?.Placement.Position ?? default;

    /// <summary>Null for a shot that struck nothing of the scene.</summary>
    protected static readonly Func<ListedCue, Vec3?> WhereItHit = static cue => cue.Info.Result?.HitPhysicsCollider?.Point;

    /// <summary>On the owner's feet, whatever its model does.</summary>
    protected static readonly Func<ListedCue, Vec3?> Ground = static cue => cue.Info.Owner?.Position.vec3;

    /// <summary>One unit above whoever gave the buff.</summary>
    protected static readonly Func<ListedCue, Vec3?> AboveCaster = static cue => cue.Info.BuffCaster?.Position.vec3 + Vec3.Up;
}
