using System;
using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>
/// Writes quads into the frame's corner list. Consecutive quads with the same texture become one run, which is one draw call.
/// </summary>
public sealed class QuadWriter
{
    readonly CornerList corners;
    List<SeeThroughDraw>? world;
    List<QuadRun>? overlay;
    Texture? texture;
    bool addsLight;
    int first;

    internal QuadWriter(CornerList corners) => this.corners = corners;

    /// <summary>The camera that will see the quads; null for canvases that are drawn on top of what all cameras show.</summary>
    public CameraView? Camera { get; private set; }

    /// <summary>Adds a quad, with its corners in the order lower left, upper left, upper right, lower right.</summary>
    public void Add(in AtlasPlace picture, Vec3 a, Vec3 b, Vec3 c, Vec3 d, uint colour, bool addsLight = false)
    {
        Use(picture.Texture, addsLight);
        Rect part = picture.Part;
        corners.Add(a, part.Min, colour);
        corners.Add(b, new Vec2(part.Min.X, part.Max.Y), colour);
        corners.Add(c, part.Max, colour);
        corners.Add(d, new Vec2(part.Max.X, part.Min.Y), colour);
    }

    /// <summary>Adds a quad whose corners have any colours and texture coordinates.</summary>
    public void Add(Texture texture, ReadOnlySpan<Corner> quad, bool addsLight = false)
    {
        Use(texture, addsLight);
        foreach (ref readonly var corner in quad) corners.Add(corner.Point, corner.TexturePlace, corner.Colour);
    }

    internal void BeginWorld(CameraView camera, List<SeeThroughDraw> draws)
    {
        Camera = camera;
        world = draws;
        overlay = null;
        first = corners.Quads;
    }

    internal void BeginOverlay(CameraView? camera, List<QuadRun> runs)
    {
        Camera = camera;
        world = null;
        overlay = runs;
        first = corners.Quads;
    }

    /// <summary>Ends the current run of quads: later ones are drawn by another call.</summary>
    internal void End()
    {
        int count = corners.Quads - first;
        if (count > 0)
        {
            var run = new QuadRun(texture!, first, count, addsLight);
            if (world is not null) world.Add(new SeeThroughDraw(null, run));
            else overlay!.Add(run);
        }
        first = corners.Quads;
    }

    void Use(Texture texture, bool addsLight)
    {
        if (this.texture == texture && this.addsLight == addsLight) return;
        End();
        this.texture = texture;
        this.addsLight = addsLight;
    }
}
