using static DravGame.CmtFunction;
using static DravGame.eHangPoint;

namespace DravGame;

/// <summary>
/// Shows the shot of a rifle: a flash at its muzzle, a bullet, and a thin trail as long as the shot. Pieces 0 to 2 of the cue are the flash, bullet and trail
/// of a usual shot, pieces 3 to 5 the bullet, trail and flash of a headshot.
/// </summary>
/// <param name="Speed">Speed of the bullet, in units a second.</param>
public sealed record Tracer(float Speed)
{
    const int HeadShift = 3;

    /// <summary>Name of the weapon for the log.</summary>
    public string Weapon { get; init; } = "M4";

    /// <summary>Seconds for which the muzzle flash is seen.</summary>
    public float Flash { get; init; }

    /// <summary>Seconds from the arrival of the bullet to the end of the cue.</summary>
    public float Tail { get; init; }

    /// <summary>Name of the child object of the bullet's trail that is stretched to the length of the shot.</summary>
    public string Trail { get; init; } = "SmokeTrail_M";

    /// <summary>Share of the shot's length to which the bullet's trail is stretched.</summary>
    public float TrailShare { get; init; } = 1;

    /// <summary>Vibration for a headshot; null for none.</summary>
    public eTapticType? HeadPulse { get; init; }
    public eTapticType? BodyPulse { get; init; }

    /// <summary>Whether the camera shakes at every shot, not only at headshots.</summary>
    public bool ShakesAlways { get; init; }

    /// <summary>Whether the muzzle flash stays in the air instead of moving with the weapon.</summary>
    public bool IsMuzzleFree { get; init; }

    /// <summary>Whether the cue also ends if there is no gun to fire from.</summary>
    public bool EndsAnyway { get; init; }

    public CueStep Step => new(Begin, new(0, PieceLook.Flash), new(1, PieceLook.Bullet), new(2, PieceLook.Line, Trail),
        new(3, PieceLook.Bullet), new(4, PieceLook.Line, Trail), new(5, PieceLook.Flash));

    void Begin(ListedCue cue, float time)
    {
        bool isHead = cue.Info.IsHeadShot;
        if (cue.Info.Owner is { IsMainChar: true } && (isHead ? HeadPulse : BodyPulse) is { } pulse) cue.Func.Tapic(0, pulse);
        if (cue.Func.GetLODLvevel() != 1) ShowFlash(cue, isHead ? 5 : 0);
        if (CueCatalogue.Muzzle(cue, Trajectory) is not { } gun)
        {
            if (EndsAnyway) cue.Func.FireEvent(0, Cinematic.eEventType.DESTROY);
            return;
        }

        Vec3 from = gun, way = cue.Info.TargetPos - from;
        float length = way.Length, delay = cue.Info.DeltaTime;
        // If the shot has left the gun some time ago, its trail starts at the position that the bullet has reached since.
        if (delay < 0) from -= way.Normalized * (delay * Speed);
        delay = System.MathF.Max(delay, 0);
        int bullet = isHead ? HeadShift : 1, trail = bullet + 1;
        Stretch(cue, trail, length * TrailShare);
        Shake(cue, delay, isHead);
        cue.Func.Show(delay, cue.Piece(trail), from, way);
        float arrival = CueCatalogue.Fly(cue, bullet, gun, Speed, cue.Info.DeltaTime);
        cue.Animation?.SetTrigger((int)ANIM_PARAM.TriSkill);
        cue.Func.FireEvent(arrival + Tail, Cinematic.eEventType.DESTROY);
    }

    void ShowFlash(ListedCue cue, int piece)
    {
        if (!IsMuzzleFree) cue.Func.Attach(0, cue.Piece(piece), cue.Point(Fire), default, new Vec3(0, 0, Chance.Range(0, 360)));
        else if (cue.Point(Trajectory)?.Placement.Position is { } gun) cue.Func.Show(0, cue.Piece(piece), gun, cue.Info.TargetPos - gun);
        cue.Func.SetEnable(Flash, cue.Piece(piece), false);
    }

    void Stretch(ListedCue cue, int piece, float length)
    {
        if (cue.Piece(piece)?.Placement.Find(Trail) is { } line) line.LocalScale = new Vec3(1.2f, length, 1);
        else MDebug.LogError($"Cmt_{Weapon}_Trajectory01 kTransSmokeTrail_M == null");
    }

    void Shake(ListedCue cue, float delay, bool isHead)
    {
        Character? owner = cue.Info.Owner;
        if (ShakesAlways ? cue.Info.IsHit : isHead) cue.Func.CameraShake(delay, 0.1f, new Vec3(-1, 0, 0), 0.06f, 6, -0.2f, owner);
        else if (ShakesAlways) cue.Func.CameraShake(delay, 0.08f, new Vec3(-1, 0, 0), 0.05f, 2, -0.2f, owner);
    }
}
