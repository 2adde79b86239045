using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>Base class of things that are drawn by all cameras that draw their object's layer.</summary>
public abstract class Drawable : SceneComponent
{
    internal static readonly List<Drawable> All = new();

    /// <summary>Material of the object; null for the default one of its class.</summary>
    public Material? Material;

    public Colour Colour = Colour.White;

    bool hasOwnMaterial;

    /// <summary>Order among transparent objects and canvases: higher ones are drawn later, whatever their distance.</summary>
    public int Order;

    int place;

    /// <summary>A copy of the material that only this object uses, made on first access.</summary>
    public Material OwnMaterial
    {
        get
        {
            if (hasOwnMaterial && Material.Live() is { } own) return own;
            hasOwnMaterial = true;
            return Material = Plain.Copy();
        }
    }

    /// <summary>Whether a camera had the object in view in the last frame.</summary>
    public bool IsSeen => IsOn && SeenIn == HandOver.Number;

    internal long SeenIn = -1;

    /// <summary>Whether the object is drawn back to front, after all solid ones.</summary>
    internal virtual bool IsSeeThrough => true;

    /// <summary>Whether the object fills the picture of its camera, as a screen canvas does, instead of standing in the world.</summary>
    internal virtual bool IsOnScreen => false;

    /// <summary>The camera whose picture a screen canvas fills; null for a canvas that is drawn on top of what all cameras show.</summary>
    internal virtual CameraView? ScreenCamera => null;

    /// <summary>Finds a sphere around the object in the world. Returns false while there is nothing to see.</summary>
    internal abstract bool Measure(out Vec3 centre, out float radius);

    /// <summary>Returns the object as one mesh; null if it consists of quads.</summary>
    internal virtual MeshDraw? AsMesh() => null;

    internal virtual void Write(QuadWriter quads) { }

    /// <summary>Adds a line of text that describes the object to a list of what is shown.</summary>
    internal virtual void Describe(List<string> lines) => lines.Add($"{GetType().Name} {Path} at {Rounded(Placement.Position)}");

    internal static void ForgetAll() => All.Clear();

    internal override void OnSwitched()
    {
        if (IsOn)
        {
            place = All.Count;
            All.Add(this);
            return;
        }
        var last = All[^1];
        All[place] = last;
        last.place = place;
        All.RemoveAt(All.Count - 1);
    }

    /// <summary>The material with which the object is drawn.</summary>
    private protected virtual Material Plain => Material.Live() ?? Visuals.Material.SeeThrough;

    /// <summary>Colour of the object's quads: the object's own colour, multiplied by that of its material.</summary>
    private protected Colour Tint => Material.Live() is { } material ? material.Colour * Colour : Colour;
    private protected bool AddsLight => Material.Live() is { AddsLight: true };

    /// <summary>
    /// Moves a picture that faces the camera nearer to it, so that the floor does not hide the picture's lower part. Returns the new place, and reduces
    /// <paramref name="half"/>, half the picture's height, so that it looks as large as before.
    /// </summary>
    private protected static Vec3 AboveFloor(CameraView camera, Vec3 at, ref float half)
    {
        Vec3 way = camera.Placement.Position - at;
        float sinks = half * (camera.Placement.Rotation * Vec3.Up).Y;
        if (way.Y <= 0 || sinks <= 0) return at;
        float nearer = sinks / way.Y * way.Length;
        // A camera that looks almost horizontally hardly sees the floor, so the picture keeps its place.
        if (nearer > half * 1.5f) return at;
        float share = nearer / way.Length;
        half *= 1 - share;
        return at + way * share;
    }

    /// <summary>Returns the texture for a sprite. The material's own texture, if it has one, takes precedence.</summary>
    private protected AtlasPlace Picture(Sprite? sprite) =>
        Material.Live()?.Texture is { } texture ? new AtlasPlace(texture, Rect.Unit) : sprite.Live()?.PlaceFor(1) ?? Atlas.White;

    private protected string Path => PathOf(Placement);

    internal static string PathOf(Placement at) => at.Parent is null ? at.Name : PathOf(at.Parent) + "/" + at.Name;

    private protected static string Rounded(Vec3 p) =>
        new Vec3(System.MathF.Round(p.X, 2), System.MathF.Round(p.Y, 2), System.MathF.Round(p.Z, 2)).ToString();
}
