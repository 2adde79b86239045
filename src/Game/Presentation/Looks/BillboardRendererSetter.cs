using System;

namespace DravGame;

/// <summary>Keeps its object turned to the camera, to another thing, or in a fixed direction.</summary>
public sealed class BillboardRendererSetter : SceneComponent
{
    public enum EMode { LookAt, Parallel }
    public enum ETargetType { AutoMainCamera, Transform, Vector3 }

    public EMode Mode;
    public ETargetType TargetType;
    public Placement? FaceTarget;

    /// <summary>Point to look at, or direction to look in, depending on <see cref="Mode"/>.</summary>
    public Vec3 Vector;

    public override void OnFirstFrame()
    {
        if (TargetType == ETargetType.AutoMainCamera) FaceTarget = CameraController.MainCamera?.Placement;
    }

    public override void OnLateFrame()
    {
        if (TargetType == ETargetType.Vector3)
        {
            Face(Vector, Vector);
            return;
        }
        var target = TargetType switch
        {
            ETargetType.Transform => FaceTarget.Live(),
            ETargetType.AutoMainCamera => CameraController.MainCamera.Live()?.Placement,
            _ => throw new ArgumentOutOfRangeException(nameof(TargetType), TargetType, null),
        };
        if (target is not null) Face(target.Position, target.Forward);
    }

    /// <summary>Turns the object in a direction, or away from a point: the visible side of a picture is its back, which then faces the point.</summary>
    void Face(Vec3 point, Vec3 direction) => Placement.Forward = Mode switch
    {
        EMode.Parallel => direction,
        EMode.LookAt => Placement.Position - point,
        _ => throw new ArgumentOutOfRangeException(nameof(Mode), Mode, null),
    };
}
