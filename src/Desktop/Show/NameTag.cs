using Engine.Visuals;

namespace Desktop.Show;

/// <summary>An element of a screen canvas that stays above an object in the world.</summary>
[FrameOrder(10)]
public sealed class NameTag : SceneComponent
{
    public Placement On = null!;
    public float Height = 2.2f;

    public override void OnLateFrame()
    {
        if (CameraView.Main is not { } camera || On.Live() is not { } place) return;
        Vec3 at = camera.ToPixels(place.Position + Vec3.Up * Height);
        // The position is rounded to whole pixels, since the letters would tremble otherwise.
        Placement.Position = at.Z > 0 ? new Vec3(System.MathF.Round(at.X), System.MathF.Round(at.Y), 0) : new Vec3(-1e4f, 0, 0);
    }
}
