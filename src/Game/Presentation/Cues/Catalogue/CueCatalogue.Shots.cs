using System;
using System.Linq;
using Engine.Visuals;
using static DravGame.eHangPoint;

namespace DravGame;

// What flies from one place to another.
public abstract partial class CueCatalogue
{
    /// <summary>Guns held higher or lower than that belong to a pose in which nothing shall fly.</summary>
    const float GreatestTilt = 0.9f;

    /// <summary>Null, with an error, for who has no such gun.</summary>
    protected static Vec3? Muzzle(ListedCue cue, eHangPoint gun, int index = 0)
    {
        if (cue.Point(gun, index) is { } point) return point.Placement.Position;
        MDebug.LogError("kTrajectory == null");
        return null;
    }

    /// <summary>A piece goes straight to the target and vanishes there.</summary>
    /// <param name="at">When it leaves. One that is late already begins on its way, yet takes as long.</param>
    /// <param name="part">Only this child of the piece vanishes.</param>
    /// <returns>When it arrives.</returns>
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

    /// <summary>Ends the cue some time after it has arrived.</summary>
    protected static CueStep Bullet(int piece, float speed, eHangPoint gun, float tail, bool stays = false) => new((cue, time) =>
    {
        if (Muzzle(cue, gun) is { } from) End(Fly(cue, piece, from, speed, time, null, stays) + tail).Begin(cue, 0);
    }, new CuePiece(piece, PieceLook.Bullet));

    protected static CueStep EndAfterFlight(float speed, float tail, eHangPoint gun) => new((cue, time) =>
    {
        if (Muzzle(cue, gun) is { } from) End((cue.Info.TargetPos - from).Length / speed + tail).Begin(cue, time);
    });

    /// <summary>Rolled by chance about one of its axes, so that no two flashes look the same.</summary>
    protected static CueStep AttachRolled(int piece, eHangPoint point, Vec3 axis) => new((cue, time) =>
        cue.Func.Attach(time, cue.Piece(piece), cue.Point(point), default, axis * Chance.Range(0, 360)), new CuePiece(piece, PieceLook.Flash));

    /// <summary>A piece flies in a high curve from the owner to the target, with a trail as wide and long as its player says.</summary>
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

    // Guns in both hands, which fire in turn.

    /// <summary>Of a cue with that many bullets and, for each, a flash: both guns' bullets, their flashes, and again for better shots.</summary>
    protected static readonly CuePiece[] TwinPieces = [.. Enumerable.Range(0, 8).Select(static number =>
        new CuePiece(number, number % 4 < 2 ? PieceLook.Bullet : PieceLook.Flash))];

    protected static bool IsHeldLevel(ListedCue cue) =>
        cue.Point(Trajectory) is { } gun && cue.Point(RootTrajectory) is { } rest
        && MathF.Abs(gun.Placement.Position.Y - rest.Placement.Position.Y) <= GreatestTilt;

    /// <summary>Whose turn it is, 0 or 1. The skill remembers it from shot to shot.</summary>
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
