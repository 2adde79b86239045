using System;

namespace Engine.Visuals;

/// <summary>Draws the trail that a moving object leaves behind for a while. It starts anew whenever the component is switched on.</summary>
public sealed class TrailView : Drawable
{
    const int Most = 48;

    /// <summary>Seconds for which a point of the trail stays.</summary>
    public float Seconds = 0.5f;

    /// <summary>Width of the trail at the object, in world units; the trail tapers to nothing.</summary>
    public float Width = 0.2f;

    /// <summary>Colour at the end of the trail; null lets it fade out.</summary>
    public Colour? EndColour;
    public Sprite? Sprite;

    /// <summary>Points of the trail, the newest first. The newest one is the object's current position.</summary>
    readonly Vec3[] points = new Vec3[Most];
    readonly double[] times = new double[Most];
    int count;
    int steppedIn = -1;

    public void Clear() => count = 0;

    internal override void OnSwitched()
    {
        base.OnSwitched();
        Clear();
    }

    internal override bool Measure(out Vec3 centre, out float radius)
    {
        if (steppedIn != Clock.Frame) Step();
        return Ribbon.Measure(points.AsSpan(0, count), Width, out centre, out radius);
    }

    internal override void Write(QuadWriter quads)
    {
        Colour tint = Material.Live()?.Colour ?? Basics.Colour.White;
        Ribbon.Write(quads, Picture(Sprite), points.AsSpan(0, count), Width, 0, tint * Colour, tint * (EndColour ?? Colour.WithAlpha(0)), AddsLight);
    }

    void Step()
    {
        steppedIn = Clock.Frame;
        while (count > 0 && times[count - 1] < Clock.GameSeconds - Seconds) count--;
        Vec3 here = Placement.Position;
        // The newest point of the trail moves along with the object until the second is far enough behind.
        bool isNew = count < 2 || Vec3.Distance(points[1], here) > Width * 0.5f && times[1] < Clock.GameSeconds - Seconds / Most;
        if (isNew)
        {
            count = Math.Min(count + 1, Most);
            Array.Copy(points, 0, points, 1, count - 1);
            Array.Copy(times, 0, times, 1, count - 1);
        }
        points[0] = here;
        times[0] = Clock.GameSeconds;
    }
}
