using Engine.Physics;

namespace DravGame;

/// <summary>Keeps a part of a cue on the ground below the cue, which may play at the height of the eyes or fly along with a hero.</summary>
[FrameOrder(10)]
public sealed class CueGround : SceneComponent
{
    const float Deepest = 20, Knee = 0.6f;

    Vec3 usual, last;

    public override void OnCreated() => usual = Placement.LocalPosition;

    // Particles begin right after this, and stay where they have begun. The ground and the size of the cue may differ from the last time.
    public override void OnEnabled() => Fall();

    public override void OnLateFrame()
    {
        if (Placement.Parent!.Position != last) Fall();
    }

    void Fall()
    {
        last = Placement.Parent!.Position;
        Placement.LocalPosition = usual;
        if (Rays.Below(last + Vec3.Up * Knee, Deepest, LayerManager.Mask.AllBlockMove, out RayHit ground))
            Placement.Position = Placement.Position with { Y = ground.Point.Y + usual.Y };
    }
}
