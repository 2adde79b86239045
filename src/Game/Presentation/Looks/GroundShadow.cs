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

    float above;

    public override void OnCreated() => above = Placement.LocalPosition.Y;

    public override void OnLateFrame()
    {
        Placement feet = Placement.Parent!;
        Vec3 from = feet.Position + Vec3.Up * Knee;
        float height = Rays.Nearest(from, -Vec3.Up, Deepest, LayerManager.Mask.AllBlockMove, out RayHit ground) ? MathF.Max(ground.Distance - Knee, 0) : 0;
        Placement.LocalPosition = new Vec3(0, above - height, 0);
        float size = Of.LocalScale.X / (1 + height * 0.25f);
        Placement.LocalScale = new Vec3(size, size, 1);
    }
}
