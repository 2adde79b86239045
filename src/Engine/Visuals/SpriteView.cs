namespace Engine.Visuals;

/// <summary>Draws a sprite in the world.</summary>
public sealed class SpriteView : Drawable
{
    public Sprite? Sprite;

    /// <summary>Width and height of the sprite in the object's own units.</summary>
    public Vec2 Size = Vec2.One;

    /// <summary>Whether the picture always faces the camera; otherwise it is seen by a camera that looks along its object's forward direction.</summary>
    public bool FacesCamera = true;

    internal override bool Measure(out Vec3 centre, out float radius)
    {
        Vec3 scale = Placement.WorldScale;
        centre = Placement.Position;
        radius = new Vec2(Size.X * scale.X, Size.Y * scale.Y).Length / 2;
        return radius > 0;
    }

    internal override void Write(QuadWriter quads)
    {
        Vec3 scale = Placement.WorldScale;
        var rotation = FacesCamera && quads.Camera is { } camera ? camera.Placement.Rotation : Placement.Rotation;
        Vec3 at = Placement.Position;
        float half = Size.Y * scale.Y / 2, drawn = half;
        if (FacesCamera && quads.Camera is { } viewer) at = AboveFloor(viewer, at, ref drawn);
        float smaller = half > 0 ? drawn / half : 1;
        Vec3 x = rotation * Vec3.Right * (Size.X * scale.X / 2 * smaller), y = rotation * Vec3.Up * drawn;
        quads.Add(Picture(Sprite), at - x - y, at - x + y, at + x + y, at + x - y, Tint.Packed, AddsLight);
    }
}
