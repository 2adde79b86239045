using System;
using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>Collects what each camera sees in a frame, culled and in the order of drawing, for the back end to draw.</summary>
internal static class HandOver
{
    static readonly List<ulong> solids = new(), seeThrough = new();
    static readonly List<Drawable> overlays = new();
    static readonly List<CameraView> asked = new();
    static FramePicture? picture;
    static QuadWriter quads = null!;

    /// <summary>Number of frames that were drawn so far.</summary>
    public static long Number { get; private set; }

    public static void Reset()
    {
        asked.Clear();
        overlays.Clear();
        Number = 0;
    }

    public static void Fill(FramePicture picture)
    {
        Number++;
        Atlas.BeginFrame();
        ImageWork.BeginFrame();
        picture.Clear(Screen.Width, Screen.Height);
        HandOver.picture = picture;
        quads = picture.Quads;
        GatherOverlays();
        CameraView.Sort();
        foreach (var camera in asked)
            if (!camera.IsDestroyed) Draw(camera);
        asked.Clear();
        for (int i = 0; i < CameraView.All.Count; i++) Draw(CameraView.All[i]);
        DrawLooseOverlays(picture);
        HandOver.picture = null;
    }

    public static void DrawOnce(CameraView camera)
    {
        if (picture is not null) Draw(camera);
        else if (!asked.Contains(camera)) asked.Add(camera);
    }

    static void Draw(CameraView camera)
    {
        var components = camera.Object.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not IBeforeDraw listener || !components[i].IsOn) continue;
            try { listener.OnBeforeDraw(camera); }
            catch (Exception failure) { Log.Exception(failure, camera); }
        }
        var into = picture!.AddCamera();
        camera.Describe(into);
        if (camera.Layers != 0) AddWorld(camera, into);
        ImageWork.AddSteps(camera, into);
        AddOverlays(camera, into);
    }

    static void AddWorld(CameraView camera, CameraPicture into)
    {
        solids.Clear();
        seeThrough.Clear();
        var sight = new Sight(camera);
        var all = Drawable.All;
        for (int i = 0; i < all.Count; i++)
        {
            var thing = all[i];
            if (thing.IsOnScreen || !camera.Draws(thing.Object.Layer) || into.Replacement is not null && thing.IsSeeThrough) continue;
            if (!thing.Measure(out Vec3 centre, out float radius) || !sight.Reaches(centre, radius, out float depth)) continue;
            if (into.Replacement is null) thing.SeenIn = Number;
            if (thing.IsSeeThrough) seeThrough.Add(FarthestFirst(thing.Order, depth, i));
            else solids.Add(AlikeTogether(thing.AsMesh()!.Value, i));
        }
        solids.Sort();
        seeThrough.Sort();
        foreach (ulong key in solids)
        {
            var thing = all[(int)key & 0xFFFFFF];
            into.Solids.Add(thing.AsMesh()!.Value);
            into.Shown.Add(thing);
        }
        quads.BeginWorld(camera, into.SeeThrough);
        foreach (ulong key in seeThrough)
        {
            var thing = all[(ushort)key];
            into.Shown.Add(thing);
            if (thing.AsMesh() is { } mesh)
            {
                quads.End();
                into.SeeThrough.Add(new SeeThroughDraw(mesh, default));
            }
            else thing.Write(quads);
        }
        quads.End();
    }

    /// <summary>Sort key of a solid mesh: numbers of material and mesh, and index in the list, with 20, 20 and 24 bits. Higher bits are cut off.</summary>
    static ulong AlikeTogether(in MeshDraw draw, int place) =>
        (ulong)(draw.Material.Serial & 0xFFFFF) << 44 | (ulong)(draw.Mesh.Serial & 0xFFFFF) << 24 | (uint)place;

    /// <summary>Sort key of a transparent object: order, then distance, the farthest first, then index in the list, with 16, 32 and 16 bits.</summary>
    static ulong FarthestFirst(int order, float depth, int place)
    {
        ulong near = uint.MaxValue - BitConverter.SingleToUInt32Bits(MathF.Max(depth, 0));
        return (ulong)(Math.Clamp(order, short.MinValue, short.MaxValue) - short.MinValue) << 48 | near << 16 | (ushort)place;
    }

    static void GatherOverlays()
    {
        overlays.Clear();
        foreach (var thing in Drawable.All)
        {
            if (!thing.IsOnScreen) continue;
            int at = overlays.Count;
            while (at > 0 && IsAbove(overlays[at - 1], thing)) at--;
            overlays.Insert(at, thing);
        }
    }

    static bool IsAbove(Drawable a, Drawable b) =>
        a.Order != b.Order ? a.Order > b.Order : World.IsBefore(b.Placement, a.Placement);

    static void AddOverlays(CameraView? camera, CameraPicture into)
    {
        quads.BeginOverlay(camera, into.Overlay);
        foreach (var overlay in overlays)
        {
            if (overlay.ScreenCamera != camera) continue;
            overlay.SeenIn = Number;
            into.Shown.Add(overlay);
            overlay.Write(quads);
        }
        quads.End();
    }

    /// <summary>Draws the canvases without a camera, which lie above everything.</summary>
    static void DrawLooseOverlays(FramePicture picture)
    {
        if (!overlays.Exists(static o => o.ScreenCamera is null)) return;
        var into = picture.AddCamera();
        into.Name = "Screen";
        into.View = Matrix.Identity;
        into.ViewportTo = Vec2.One;
        AddOverlays(null, into);
    }
}

/// <summary>The part of the world that a camera can see from its current place.</summary>
internal readonly struct Sight
{
    readonly Matrix view;
    readonly float near, far, halfWidth, halfHeight;
    readonly bool isOrthographic;

    /// <summary>
    /// Factor on the radius of a sphere that is tested against the left and right sides of the visible space, which slant in a perspective view.
    /// </summary>
    readonly float sideLength;

    /// <summary>
    /// Factor on the radius of a sphere that is tested against the upper and lower sides of the visible space, which slant in a perspective view.
    /// </summary>
    readonly float topLength;

    public Sight(CameraView camera)
    {
        view = camera.View;
        near = camera.Near;
        far = camera.Far;
        isOrthographic = camera.IsOrthographic;
        halfHeight = isOrthographic ? camera.HalfHeight : MathF.Tan(camera.Angle * MathF.PI / 360);
        halfWidth = halfHeight * camera.Aspect;
        sideLength = isOrthographic ? 1 : MathF.Sqrt(1 + halfWidth * halfWidth);
        topLength = isOrthographic ? 1 : MathF.Sqrt(1 + halfHeight * halfHeight);
    }

    public bool Reaches(Vec3 centre, float radius, out float depth)
    {
        Vec3 seen = view.Point(centre);
        depth = seen.Z;
        if (depth < near - radius || depth > far + radius) return false;
        float at = isOrthographic ? 1 : depth;
        return MathF.Abs(seen.X) - halfWidth * at <= radius * sideLength
            && MathF.Abs(seen.Y) - halfHeight * at <= radius * topLength;
    }
}
