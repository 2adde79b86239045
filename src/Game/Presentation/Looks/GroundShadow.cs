using System;
using Engine.Physics;

namespace DravGame;

/// <summary>A flat shadow that stays on the ground below its model, along its slope, and is smaller the higher the model is.</summary>
[FrameOrder(10)]
public sealed class GroundShadow : SceneComponent
{
    /// <summary>The object whose shadow this is; the shadow grows and shrinks with it.</summary>
    public Placement Of = null!;

    const float Deepest = 12, Knee = 0.6f;

    static readonly Quat flat = Quat.FromAngles(90, 0, 0);

    float above, height;
    Vec3 last, slope = Vec3.Up;

    public override void OnCreated() => above = Placement.LocalPosition.Y;

    public override void OnLateFrame()
    {
        Vec3 feet = Placement.Parent!.Position;
        if (feet != last) Fall(feet);
        float size = Of.LocalScale.X / (1 + height * 0.25f);
        if (Placement.LocalScale.X != size) Placement.LocalScale = new Vec3(size, size, 1);
        if (slope != Vec3.Up) Placement.Rotation = Quat.FromTo(Vec3.Up, slope) * flat;
    }

    void Fall(Vec3 feet)
    {
        last = feet;
        bool isFound = Rays.Below(feet + Vec3.Up * Knee, Deepest, LayerManager.Mask.AllBlockMove, out RayHit ground);
        height = isFound ? MathF.Max(ground.Distance - Knee, 0) : 0;
        Vec3 before = slope;
        slope = isFound && height < Knee ? ground.Normal : Vec3.Up;
        if (slope == Vec3.Up && before != slope) Placement.LocalRotation = flat;
        Placement.LocalPosition = new Vec3(0, above - height, 0);
    }
}
