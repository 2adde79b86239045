/*
 * Each frame turns the object toward the next point by a limited angle, then moves it straight
 * ahead, so its path bends near a point instead of breaking.
 */
using System;

namespace Desktop.Show;

/// <summary>Moves its object from point to point in wide curves, and begins anew at the end.</summary>
public sealed class Stroll : SceneComponent
{
    public Vec3[] Points = null!;
    public float Speed = 3;

    const float Near = 1.2f, TurnSpeed = 170;

    int next;

    public override void OnFrame()
    {
        if (Points.Length == 0) return;
        Vec3 way = Points[next] - Placement.Position;
        if (new Vec3(way.X, 0, way.Z).Length < Near) next = (next + 1) % Points.Length;
        // The shorter way round is taken: from 170 to -170 degrees the difference of -340 becomes
        // 20.
        float wanted = MathF.Atan2(way.X, way.Z) * 180 / MathF.PI, turn = (wanted - Placement.Angles.Y) % 360;
        if (turn > 180) turn -= 360;
        if (turn < -180) turn += 360;
        float most = TurnSpeed * Clock.FrameTime * MathF.Min(Speed, 1);
        Placement.Angles = new Vec3(0, Placement.Angles.Y + Math.Clamp(turn, -most, most), 0);
        Placement.Position += Placement.Forward * (Speed * Clock.FrameTime);
    }
}
