using System;
using System.Linq;
using Engine.Visuals;
using static DravGame.eHangPoint;

namespace DravGame;

// Steps of cues for pieces that fly from one place to another.
public abstract partial class CueCatalogue
{
    /// <summary>Greatest difference in height, in units, between a gun and its place at rest. Guns that are held higher or lower show no shots.</summary>
    const float GreatestTilt = 0.9f;

    /// <summary>Returns where a shot of the cue's owner at the cue's target begins. If the owner's model has no such gun, logs an error and returns null.</summary>
    public static Vec3? Muzzle(ListedCue cue, eHangPoint gun, int index = 0)
    {
        if (cue.Info.Owner?.Actor.Live()?.MuzzleFor(cue.Info.TargetPos, gun, index) is { } muzzle) return muzzle;
        MDebug.LogError("kTrajectory == null");
        return null;
    }

    /// <summary>Lets a piece of a cue fly straight to the cue's target and vanish there.</summary>
    /// <param name="at">Seconds until the piece starts. A negative number means that it started that long ago: it appears where it would be by now, but still
    /// flies for as long as the whole way takes.</param>
    /// <param name="part">Name of the only child that vanishes; null for the whole piece.</param>
    /// <returns>Seconds until the piece arrives.</returns>
    public static float Fly(ListedCue cue, int piece, Vec3 from, float speed, float at = 0, string? part = null, bool stays = false)
    {
        Vec3 way = cue.Info.TargetPos - from;
        float seconds = way.Length / speed;
        if (at < 0) from -= way.Normalized * (at * speed);
        at = MathF.Max(at, 0);
        Send(cue, piece, from, way, at, seconds, part, stays);
        return at + seconds;
    }

    protected static void Send(ListedCue cue, int piece, Vec3 from, Vec3 way, float at, float seconds, string? part = null, bool stays = false)
    {
        if (cue.Piece(piece).Live() is not { } bullet)
        {
            MDebug.LogError("Show effect can't find " + cue.Name);
            return;
        }
        cue.Arrival = MathF.Max(cue.Arrival, at + seconds);
        SceneObject? seen = part is null ? bullet : bullet.Placement.Find(part)?.Object;
        if (part is not null) cue.Func.SetEnable(at, seen, true);
        cue.Func.Show(at, bullet, from, way);
        cue.Func.LinearMove(at, seconds, bullet, cue.Info.Target);
        if (!stays) cue.Func.SetEnable(at + seconds, seen, false);
    }

    /// <summary>Fires a shot after some seconds. The action gets the seconds by which the frame comes too late for the shot.</summary>
    protected static void FireLater(ListedCue cue, float seconds, Action<float> fire)
    {
        float due = Clock.GameTime + seconds;
        cue.Func.Wait(seconds, () => fire(MathF.Max(Clock.GameTime - due, 0)));
    }

    /// <summary>Lets a bullet fly to the cue's target, and ends the cue some time after the bullet's arrival.</summary>
    protected static CueStep Bullet(int piece, float speed, eHangPoint gun, float tail, bool stays = false) => new((cue, time) =>
    {
        if (Muzzle(cue, gun) is { } from) End(Fly(cue, piece, from, speed, time, null, stays) + tail).Begin(cue, 0);
    }, new CuePiece(piece, PieceLook.Bullet));

    protected static CueStep EndAfterFlight(float speed, float tail, eHangPoint gun) => new((cue, time) =>
    {
        if (Muzzle(cue, gun) is { } from) End((cue.Info.TargetPos - from).Length / speed + tail).Begin(cue, time);
    });

    /// <summary>Attaches a muzzle flash to the cue's owner, rolled at random about an axis so that no two flashes look the same.</summary>
    protected static CueStep AttachRolled(int piece, eHangPoint point, Vec3 axis) => new((cue, time) =>
        cue.Func.Attach(time, cue.Piece(piece), cue.Point(point), default, axis * Chance.Range(0, 360)), new CuePiece(piece, PieceLook.Flash));

    /// <summary>
    /// Lets a cue's first piece fly in a high curve from the owner to the target. The skill's blackboard gives the width and length of the piece's trail.
    /// </summary>
    protected static CueStep Toss(string trail) => new((cue, time) =>
    {
        if (Muzzle(cue, Impact) is not { } from || cue.Piece(0).Live() is not { } piece) return;
        if (cue.Info.Blackboard is { } board && piece.Placement.Find(trail)?.Object.Get<TrailView>() is { } tail)
        {
            tail.Width = board.GetData<float>("CurveWidth");
            tail.Seconds = board.GetData<float>("CurveTime");
        }
        Vec3 way = cue.Info.TargetPos - from;
        float seconds = way.Length * 0.1f;
        cue.Func.Show(time, piece, from, way);
        cue.Func.HermiteMove(time, seconds, piece, cue.Info.Target, default, 5, 40, -5, 140, true, false);
        End(seconds + 0.2f).Begin(cue, time);
    }, new CuePiece(0, PieceLook.Bullet, trail));

    // Helpers for the cues of heroes with two guns, which fire alternately.

    /// <summary>The eight pieces of a cue for two guns: two bullets and two muzzle flashes, then the same four for a second kind of shot.</summary>
    protected static readonly CuePiece[] TwinPieces = [.. Enumerable.Range(0, 8).Select(static number =>
        new CuePiece(number, number % 4 < 2 ? PieceLook.Bullet : PieceLook.Flash))];

    protected static bool IsHeldLevel(ListedCue cue) =>
        cue.Point(Trajectory) is { } gun && cue.Point(RootTrajectory) is { } rest
        && MathF.Abs(gun.Placement.Position.Y - rest.Placement.Position.Y) <= GreatestTilt;

    /// <summary>Returns the gun whose turn it is, 0 or 1. The skill remembers the turn from shot to shot.</summary>
    protected static int TakeTurn(ListedCue cue)
    {
        int turn = cue.Func.GetData<int>("DDTCOUNT") != 0 ? 1 : 0;
        cue.Func.SetData("DDTCOUNT", 1 - turn);
        return turn;
    }

    protected static void FireGun(ListedCue cue, eHangPoint guns, int gun, int bullet, int flash)
    {
        if (Muzzle(cue, guns, gun) is not { } from) return;
        Fly(cue, bullet, from, 50);
        if (IsDetailed(cue)) cue.Func.Attach(0, cue.Piece(flash), cue.Point(guns, gun));
    }
}
