using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>Something that cameras draw if they draw its object's layer.</summary>
public abstract class Drawable : SceneComponent
{
    internal static readonly List<Drawable> All = new();

    /// <summary>Null: the plain one of its kind.</summary>
    public Material? Material;

    public Colour Colour = Colour.White;

    bool hasOwnMaterial;

    /// <summary>Among see-through things and canvases: higher ones are drawn later, whatever the distance.</summary>
    public int Order;

    int place;

    /// <summary>A copy of the material that only this one uses; it is made when it is first asked for.</summary>
    public Material OwnMaterial
    {
        get
        {
            if (hasOwnMaterial && Material.Live() is { } own) return own;
            hasOwnMaterial = true;
            return Material = Plain.Copy();
        }
    }

    /// <summary>In some camera's view when the last frame was handed over.</summary>
    public bool IsSeen => IsOn && SeenIn == HandOver.Number;

    internal long SeenIn = -1;

    /// <summary>Drawn back to front after all solid things.</summary>
    internal virtual bool IsSeeThrough => true;

    /// <summary>Fills the picture of its camera instead of standing in the world.</summary>
    internal virtual bool IsOnScreen => false;

    /// <summary>The camera whose picture it fills; null lies over all of them.</summary>
    internal virtual CameraView? ScreenCamera => null;

    /// <summary>A ball around it in the world; false while there is nothing to see.</summary>
    internal abstract bool Measure(out Vec3 centre, out float radius);

    /// <summary>One mesh, unless it consists of quads.</summary>
    internal virtual MeshDraw? AsMesh() => null;

    internal virtual void Write(QuadWriter quads) { }

    /// <summary>One line for a list of what is shown.</summary>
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

    /// <summary>What it is drawn with.</summary>
    private protected virtual Material Plain => Material.Live() ?? Visuals.Material.SeeThrough;

    /// <summary>The colour that its quads get, and whether they add light.</summary>
    private protected Colour Tint => Material.Live() is { } material ? material.Colour * Colour : Colour;
    private protected bool AddsLight => Material.Live() is { AddsLight: true };

    /// <summary>
    /// Where a picture that faces the camera is drawn: so much nearer that the floor does not cut it, and as much smaller, so that it looks the same.
    /// </summary>
    private protected static Vec3 AboveFloor(CameraView camera, Vec3 at, ref float half)
    {
        Vec3 way = camera.Placement.Position - at;
        float sinks = half * (camera.Placement.Rotation * Vec3.Up).Y;
        // Cameras that look ahead hardly see the floor.
        if (way.Y <= 0 || sinks <= 0 || sinks / way.Y * way.Length is var nearer && nearer > half * 1.5f) return at;
        float share = nearer / way.Length;
        half *= 1 - share;
        return at + way * share;
    }

    /// <summary>A material's own texture goes before the shared one.</summary>
    private protected AtlasPlace Picture(Sprite? sprite) =>
        Material.Live()?.Texture is { } texture ? new AtlasPlace(texture, Rect.Unit) : sprite.Live()?.PlaceFor(1) ?? Atlas.White;

    private protected string Path => PathOf(Placement);

    internal static string PathOf(Placement at) => at.Parent is null ? at.Name : PathOf(at.Parent) + "/" + at.Name;

    private protected static string Rounded(Vec3 p) =>
        new Vec3(System.MathF.Round(p.X, 2), System.MathF.Round(p.Y, 2), System.MathF.Round(p.Z, 2)).ToString();
}
