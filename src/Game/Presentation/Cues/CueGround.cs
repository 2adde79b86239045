using Engine.Physics;

namespace DravGame;

/// <summary>Keeps a part of a cue on the ground below the cue, which may play at the height of the eyes or fly along with a hero.</summary>
[FrameOrder(10)]
public sealed class CueGround : SceneComponent
{
    const float Deepest = 20, Knee = 0.6f;

    Vec3 usual;
    Vec3? last;

    public override void OnCreated() => usual = Placement.LocalPosition;

    // Particles begin right after this, and stay where they have begun.
    public override void OnEnabled() => Fall();

    public override void OnLateFrame() => Fall();

    void Fall()
    {
        Vec3 cue = Placement.Parent!.Position;
        if (cue == last) return;
        last = cue;
        Placement.LocalPosition = usual;
        if (Rays.Below(cue + Vec3.Up * Knee, Deepest, LayerManager.Mask.AllBlockMove, out RayHit ground))
            Placement.Position = Placement.Position with { Y = ground.Point.Y + usual.Y };
    }
}
