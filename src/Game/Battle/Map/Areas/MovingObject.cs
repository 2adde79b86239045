using System;

namespace DravGame;

/// <summary>Part of the map that moves or turns during the match. Its velocity is known, so that characters and objects on it can move along.</summary>
public sealed class MovingObject : SceneComponent
{
    VInt3 lastPosition;
    VIntQuaternion lastRotation;
    VIntTransform transform;

    /// <summary>Position of the moving object in the simulation. <see cref="OnTick"/> moves the scene object there.</summary>
    public VInt3 Position { get; set; }

    public VIntQuaternion Rotation { get; set; }

    /// <summary>Velocity in the last frame in which the object was updated, in units of the world per second.</summary>
    public VInt3 LastVelocity { get; private set; }

    /// <summary>Angular velocity in the last frame in which the object was updated, in radians per second about each axis.</summary>
    public VInt3 LastAngularVelocity { get; private set; }

    /// <summary>Velocity, in units of the world per second, with which the object carries characters. Set by the area that moves the object.</summary>
    public VInt3 MoveVelocity { get; set; }

    public override void OnFirstFrame()
    {
        transform = new VIntTransform(Placement);
        Position = transform.position;
        Rotation = transform.rotation;
    }

    /// <summary>
    /// Updates the velocities, then moves the scene object. The velocities of the first call are far too high, since they measure the way from the world's
    /// origin.
    /// </summary>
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

    /// <summary>Returns the angles, in degrees about each axis, by which an object has turned between two rotations. Takes the shorter way round.</summary>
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
