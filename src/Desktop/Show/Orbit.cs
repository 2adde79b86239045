using System;
using Engine.Input;
using Engine.Ui;

namespace Desktop.Show;

/// <summary>Moves a camera around a point: a drag turns it, and the mouse wheel brings it nearer.</summary>
public sealed class Orbit : SceneComponent
{
    public Vec3 Around;
    public float Turn, Tilt = 40, Distance = 20;
    public float Nearest = 5, Farthest = 34;

    const float DegreesAPixel = 0.25f;

    bool isHeld;
    Vec2 grabbed;
    Vec3 shown;

    public override void OnEnabled() => shown = new Vec3(Turn, Tilt, Distance);

    public override void OnLateFrame()
    {
        Drag();
        if (Pointers.TopmostAt(Controls.Mouse) is null)
            Distance = Math.Clamp(Distance * MathF.Pow(0.9f, Controls.Wheel), Nearest, Farthest);
        shown = Vec3.Lerp(shown, new Vec3(Turn, Tilt, Distance), 1 - MathF.Exp(-14 * Clock.RealFrameTime));
        Placement.Rotation = Quat.FromAngles(shown.Y, shown.X, 0);
        Placement.Position = Around - Placement.Forward * shown.Z;
    }

    /// <summary>Turns the camera by a drag, unless the drag has begun on a widget.</summary>
    void Drag()
    {
        if (Controls.Touches is not [var finger, ..])
        {
            isHeld = false;
            return;
        }
        if (finger.Phase == TouchPhase.Began) isHeld = Pointers.TopmostAt(finger.Position) is null;
        else if (isHeld)
        {
            Turn += (finger.Position.X - grabbed.X) * DegreesAPixel;
            Tilt = Math.Clamp(Tilt - (finger.Position.Y - grabbed.Y) * DegreesAPixel, 8, 85);
        }
        grabbed = finger.Position;
    }
}
