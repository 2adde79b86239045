using System;

namespace DravGame;

/// <summary>
/// A part of the map that moves or turns during the match. It tells how fast, so that whoever stands on it and whatever
/// sticks to it goes along.
/// </summary>
public sealed class MovingObject : SceneComponent
{
    VInt3 lastPosition;
    VIntQuaternion lastRotation;
    VIntTransform transform;

    /// <summary>Where it shall stand; the scene follows in its turn.</summary>
    public VInt3 Position { get; set; }

    public VIntQuaternion Rotation { get; set; }

    /// <summary>Units a second, and radians a second about each axis, in the last frame that it had a turn in.</summary>
    public VInt3 LastVelocity { get; private set; }

    public VInt3 LastAngularVelocity { get; private set; }

    /// <summary>Units a second by which it carries whoever stands on it. Written by what drives it.</summary>
    public VInt3 MoveVelocity { get; set; }

    public override void OnFirstFrame()
    {
        transform = new VIntTransform(Placement);
        Position = transform.position;
        Rotation = transform.rotation;
    }

    /// <summary>The first turn takes its whole place for a movement from the origin.</summary>
    public void OnTick(VFixedPoint dt)
    {
        LastVelocity = (Position - lastPosition) / dt;
        LastAngularVelocity = Turned(lastRotation.eulerAngles, Rotation.eulerAngles) / FMath.Trig.Rag2Deg / dt;
        if (LastVelocity != VInt3.zero)
        {
            transform.position = lastPosition = Position;
            Placement.Position = Position.vec3;
        }
        if (LastAngularVelocity != VInt3.zero)
        {
            transform.rotation = lastRotation = Rotation;
            Placement.Rotation = Rotation.quaternion;
        }
    }

    /// <summary>Velocity of a point that moves with the object.</summary>
    public VInt3 CalcLastVelocityOnWorldPoint(VInt3 worldPos)
    {
        if (LastAngularVelocity == VInt3.zero) return LastVelocity;
        VInt3 spin = VInt3.Cross(LastAngularVelocity, transform.InverseTransformPoint(worldPos));
        return LastVelocity + transform.TransformVector(spin);
    }

    /// <summary>Degrees, the shorter way round.</summary>
    static VInt3 Turned(VInt3 from, VInt3 to)
    {
        (from, to) = (from * FMath.Trig.Rag2Deg, to * FMath.Trig.Rag2Deg);
        return new VInt3(new Vec3(Shorter(from.x, to.x), Shorter(from.y, to.y), Shorter(from.z, to.z)));
    }

    static float Shorter(VFixedPoint from, VFixedPoint to)
    {
        float turned = to.ToFloat - from.ToFloat;
        turned -= MathF.Floor(turned / 360) * 360;
        return turned > 180 ? turned - 360 : turned;
    }
}
