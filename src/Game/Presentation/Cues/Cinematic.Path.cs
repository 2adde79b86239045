using System.Collections.Generic;

namespace DravGame;

// The simulation adds a point to the path of a flying cue in each logic frame. The cue moves smoothly along these points in the rendered frames.
public partial class Cinematic
{
    /// <param name="Dt">Seconds that a flying cue takes from the point before to this one.</param>
    /// <param name="ImpactForward">Whether the flying cue turns to <paramref name="Forward"/> as well.</param>
    public readonly record struct PathInfo(Vec3 Position, Vec3 Forward, float Dt, float PlaySpeedRatio, bool ImpactForward);

    readonly Queue<PathInfo> smoothPositions = new(64);

    /// <summary>Share of the way to its next point that the flying cue still has to go, from 1 to 0.</summary>
    float alpha = 1;

    /// <summary>Whether a flying cue follows the path that the simulation gives it.</summary>
    [NotSaved] public bool IsLogicDriver = true;

    /// <summary>Adds the next point to the way of a flying cue.</summary>
    public void AddPathInfo(Vec3 position, Vec3 forward, float dt, float playSpeedRatio, bool impactForward)
    {
        if (smoothPositions.Count == 0) alpha = 1;
        smoothPositions.Enqueue(new PathInfo(position, forward, dt, playSpeedRatio, impactForward));
    }

    void SmoothUpdate()
    {
        if (!IsLogicDriver || smoothPositions.Count == 0) return;
        float left = smoothPositions.Peek().PlaySpeedRatio * Clock.RealFrameTime;
        while (left > 0 && smoothPositions.TryPeek(out PathInfo next))
        {
            float toGo = next.Dt * alpha;
            if (left < toGo)
            {
                GoTowards(next, left / toGo);
                alpha -= left / next.Dt;
                return;
            }
            GoTowards(next, 1);
            left -= toGo;
            alpha = 1;
            smoothPositions.Dequeue();
        }
    }

    void GoTowards(in PathInfo point, float share)
    {
        Placement.Position = Vec3.Lerp(Placement.Position, point.Position, share);
        if (point.ImpactForward && point.Forward != Vec3.Zero)
            Placement.Rotation = Quat.Slerp(Placement.Rotation, Quat.Look(point.Forward), share);
    }

    void ForgetPath()
    {
        smoothPositions.Clear();
        alpha = 1;
    }
}
