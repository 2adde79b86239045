using System;

namespace DravGame;

/// <summary>
/// A part that hangs on the body by one end, such as a cape or a strap: it stays behind when the body starts,
/// swings on when it stops, and comes to rest as the model has it.
/// </summary>
[FrameOrder(10)]
public sealed class DynamicBone : SceneComponent
{
    /// <summary>Vector from the fixed end of the cape or strap to its free end, in its own coordinates.</summary>
    public Vec3 Tip = new(0, -0.5f, 0);

    /// <summary>How strongly the cape or strap is pulled back to its rest: the higher, the faster it swings.</summary>
    public float Stiffness = 60;

    /// <summary>How strongly the swinging of the cape or strap is braked: the higher, the sooner it ends.</summary>
    public float Damping = 7;

    /// <summary>Greatest angle to which the cape or strap swings, in degrees.</summary>
    public float Most = 70;

    /// <summary>Longest time, in seconds, that the swinging is computed for at once. In longer steps it would grow instead of ending.</summary>
    const float LongestStep = 1 / 30f;

    Quat rest, shown;
    Vec3 tip, speed;

    /// <summary>Where the free end would rest, as of the last frame.</summary>
    Vec3 lastWanted;

    public override void OnCreated() => rest = shown = Placement.LocalRotation;

    public override void OnEnabled()
    {
        Placement.LocalRotation = shown = rest;
        tip = lastWanted = Placement.ToWorld(Tip);
        speed = Vec3.Zero;
    }

    public override void OnDisabled() => Placement.LocalRotation = shown = rest;

    public override void OnLateFrame()
    {
        if (Clock.FrameTime <= 0) return;
        // An animation has posed the bone since the last frame: the cape or strap now rests in that pose.
        if (Placement.LocalRotation != shown) rest = Placement.LocalRotation;
        Placement.LocalRotation = rest;
        Vec3 root = Placement.Position, wanted = Placement.ToWorld(Tip), along = wanted - root;
        float length = along.Length;
        // When the whole model was moved to another place at once, the cape or strap does not swing.
        if (Vec3.Distance(tip, wanted) > length * 4)
        {
            tip = lastWanted = wanted;
            speed = Vec3.Zero;
        }
        Swing(wanted);
        Vec3 hangs = Vec3.RotateTowards(along, (tip - root).Normalized * length, Most * MathF.PI / 180, 0);
        tip = root + hangs;
        Placement.Rotation = Quat.FromTo(along, hangs) * Placement.Rotation;
        shown = Placement.LocalRotation;
    }

    void Swing(Vec3 wanted)
    {
        int steps = (int)MathF.Ceiling(Clock.FrameTime / LongestStep);
        float seconds = Clock.FrameTime / steps;
        for (int i = 1; i <= steps; i++)
        {
            speed += ((Vec3.Lerp(lastWanted, wanted, (float)i / steps) - tip) * Stiffness - speed * Damping) * seconds;
            tip += speed * seconds;
        }
        lastWanted = wanted;
    }
}
