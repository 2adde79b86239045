using System;

namespace DravGame;

// Where cues show their pieces: positions in the world, null if there is none, and directions.
public abstract partial class CueCatalogue
{
    /// <summary>Position of a point on the model of the cue's owner; null if the model has no such point.</summary>
    protected static Func<ListedCue, Vec3?> PlaceOf(eHangPoint point, Vec3 offset = default) =>
        cue => cue.Point(point)?.Placement.Position + offset;

    protected static readonly Func<ListedCue, Vec3>
        Face = static cue => cue.Info.Owner?.FaceDirection.vec3 ?? default,
        Aim = static cue => cue.Info.Owner?.AimingVector.vec3 ?? default,
        AlongTheBarrel = static cue => cue.Point(eHangPoint.Trajectory)?.Placement.Position - cue.Point(eHangPoint.Fire)?.Placement.Position ?? default;

    /// <summary>Point of the scene that the cue's shot has hit; null if it has hit none.</summary>
    protected static readonly Func<ListedCue, Vec3?> WhereItHit = static cue => cue.Info.Result?.HitPhysicsCollider?.Point;

    /// <summary>Position of the feet of the cue's owner, whatever the model does.</summary>
    protected static readonly Func<ListedCue, Vec3?> Ground = static cue => cue.Info.Owner?.Position.vec3;

    /// <summary>Position one unit above the character who has cast the buff that plays the cue.</summary>
    protected static readonly Func<ListedCue, Vec3?> AboveCaster = static cue => cue.Info.BuffCaster?.Position.vec3 + Vec3.Up;
}
