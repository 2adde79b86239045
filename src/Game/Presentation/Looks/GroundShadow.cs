using System;
using Engine.Physics;

namespace DravGame;

/// <summary>A flat picture that stays on the ground below its model, smaller the higher that is.</summary>
[FrameOrder(10)]
public sealed class GroundShadow : SceneComponent
{
    /// <summary>It grows and shrinks with it.</summary>
    public Placement Of = null!;

    const float Deepest = 12, Knee = 0.6f;

    float above, height;
    Vec3 last;

    public override void OnCreated() => above = Placement.LocalPosition.Y;

    public override void OnLateFrame()
    {
        Vec3 feet = Placement.Parent!.Position;
        if (feet != last) Fall(feet);
        float size = Of.LocalScale.X / (1 + height * 0.25f);
        if (Placement.LocalScale.X != size) Placement.LocalScale = new Vec3(size, size, 1);
    }

    void Fall(Vec3 feet)
    {
        last = feet;
        bool isFound = Rays.Nearest(feet + Vec3.Up * Knee, -Vec3.Up, Deepest, LayerManager.Mask.AllBlockMove, out RayHit ground);
        height = isFound ? MathF.Max(ground.Distance - Knee, 0) : 0;
        Placement.LocalPosition = new Vec3(0, above - height, 0);
    }
}
