using System;
using Engine.Running;

namespace DravGame;

/// <summary>Tilts a camera together with the phone that shows its picture.</summary>
public sealed class GyroController : SceneComponent
{
    /// <summary>Degrees by which the camera tilts when the full gravity acts along one axis of the phone.</summary>
    const float Tilt = 20;
    const float lowPassFilterFactor = 0.2f, FurthestTilt = 10;

    static readonly Vec3 Back = -Vec3.Forward;

    Quat cameraBase = Quat.Identity, calibration = Quat.Identity, baseOrientation = Quat.About(Vec3.Right, 90);
    Vec3 gravitySnapshot;

    public bool gyroEnabled { get; private set; }

    /// <summary>Rotation from the calibrated pose of the phone's sensor to the base orientation of the camera.</summary>
    public Quat referanceRotation { get; private set; } = Quat.Identity;

    public bool debug = true;

    /// <summary>Returns the rotation that corrects the pose reported by the phone's sensor: none, since no sensor needs a correction.</summary>
    public Quat GetRotFix() => Quat.Identity;

    public override void OnFrame()
    {
        if (!gyroEnabled) return;
        Vec3 gravity = Loop.BackEnd.Facts.Gravity - gravitySnapshot, rest = cameraBase.Angles;
        Placement.LocalRotation = Quat.FromAngles(Between(rest, rest + new Vec3(gravity.Y, gravity.X, 0) * Tilt, lowPassFilterFactor));
    }

    /// <summary>Starts to tilt the camera. The current pose of the phone becomes its neutral pose.</summary>
    public void AttachGyro()
    {
        gravitySnapshot = Loop.BackEnd.Facts.Gravity;
        UpdateCameraBaseRotation(false);
        ResetBaseOrientation();
        gyroEnabled = true;
    }

    public void DetachGyro() => gyroEnabled = false;

    public void UpdateCameraBaseRotation(bool onlyHorizontal) =>
        cameraBase = onlyHorizontal ? Turn(Vec3.Forward, Placement.Forward with { Y = 0 }) : Placement.Rotation;

    public void ResetBaseOrientation() => baseOrientation = Placement.LocalRotation;

    public void UpdateCalibration(bool onlyHorizontal)
    {
        Quat attitude = Loop.BackEnd.Facts.Attitude;
        calibration = onlyHorizontal ? Turn(Vec3.Up, (attitude * Back) with { Z = 0 }) : attitude;
    }

    public void RecalculateReferenceRotation() => referanceRotation = baseOrientation.Inverse * calibration.Inverse;

    /// <summary>Converts a rotation from the right-handed axes of the phone's sensor to the left-handed axes of the scene.</summary>
    public static Quat ConvertRotation(Quat q) => new(q.X, q.Y, -q.Z, -q.W);

    public static Quat ClampRotationAroundXAxis(Quat q)
    {
        float angle = Math.Clamp(2 * MathF.Atan(q.X / q.W) * 180 / MathF.PI, -FurthestTilt, FurthestTilt);
        return new Quat(MathF.Tan(angle / 2 * MathF.PI / 180), q.Y / q.W, q.Z / q.W, 1);
    }

    static Quat Turn(Vec3 from, Vec3 to) => to == Vec3.Zero ? Quat.Identity : Quat.FromTo(from, to);

    /// <summary>Interpolates between two vectors: turns the direction at a constant rate, and changes the length linearly.</summary>
    static Vec3 Between(Vec3 from, Vec3 to, float share)
    {
        float length = from.Length + (to.Length - from.Length) * share;
        if (from.Length < 1e-5f || to.Length < 1e-5f) return Vec3.Lerp(from, to, share);
        Vec3 way = Quat.Slerp(Quat.Identity, Quat.FromTo(from, to), share) * from.Normalized;
        return way * length;
    }
}
