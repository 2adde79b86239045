using System;
using System.Linq;
using Engine.Visuals;

namespace DravGame;

// The steps of which the cues in the catalogue are made. Angles are in degrees, positions in units of the world.
public abstract partial class CueCatalogue
{
    protected static readonly Vec3 Left = new(-1, 0, 0), Up = new(0, 1, 0), Down = new(0, -1, 0), Forward = new(0, 0, 1);

    // Steps of cues that take effect at once.

    /// <summary>Plays the skill's animation on the model of the cue's owner.</summary>
    protected static readonly CueStep TriSkill = Do(static cue => cue.Animation?.SetTrigger((int)ANIM_PARAM.TriSkill));

    protected static CueStep Do(Action<ListedCue> action) => new((cue, _) => action(cue));

    /// <summary>
    /// Calls the action once a frame, after everything has moved, for as long as the cue lives. An action that shows pieces must come <see cref="Later"/>, or
    /// it would show them before they are attached.
    /// </summary>
    protected static CueStep Always(Action<ListedCue> action) => new((cue, _) => cue.Always(action));

    /// <summary>Calls the action when the cue is over, however it ends.</summary>
    protected static CueStep Finally(Action<ListedCue> action) => new((cue, _) => cue.Finally(action));

    /// <summary>Plays the death sound of the skin that the cue's owner wears.</summary>
    protected static readonly CueStep DeathSound = Do(static cue => cue.SoundEventPath = cue.Info.Owner?.Info?.SkinInfo?.DeadAudio ?? "");

    /// <summary>Lets the cue's sound come from the cue's target instead of its owner.</summary>
    protected static readonly CueStep SoundFromTarget = Do(static cue => cue.Func.SoundTarget = cue.Info.Target);

    // Steps that decide when others begin and when their cue ends.

    protected static CueStep At(float seconds, params CueStep[] steps) => Group((cue, time) =>
    {
        foreach (CueStep step in steps) step.Begin(cue, time + seconds);
    }, steps);

    protected static CueStep End(float seconds) => new((cue, time) => cue.Func.FireEvent(time + seconds, Cinematic.eEventType.DESTROY));

    /// <summary>Begins steps of the cue after some seconds. The steps look up their positions only then.</summary>
    protected static CueStep Later(float seconds, params CueStep[] steps) => Group((cue, time) => cue.Func.Wait(time + seconds, () =>
    {
        foreach (CueStep step in steps) step.Begin(cue, 0);
    }), steps);

    /// <summary>Steps that begin when the cue is told to end. The cue then lasts until one of them ends it.</summary>
    protected static CueStep AtItsEnd(params CueStep[] steps) => Group((cue, _) => cue.AtItsEnd(steps), steps);

    // Steps that attach pieces of a cue to characters.

    /// <summary>Attaches a piece of the cue to the cue's owner.</summary>
    protected static CueStep Attach(int piece, eHangPoint point, Vec3 offset = default, int index = 0, Vec3 turn = default) =>
        new((cue, time) => cue.Func.Attach(time, cue.Piece(piece), cue.Point(point, index), offset, turn), new CuePiece(piece, LookAt(point)));

    static PieceLook LookAt(eHangPoint point) => point switch
    {
        eHangPoint.Fire or eHangPoint.Trajectory or eHangPoint.RootTrajectory or eHangPoint.RedBeam or eHangPoint.Projectile => PieceLook.Flash,
        eHangPoint.Headshot => PieceLook.Sign,
        _ => PieceLook.Aura,
    };

    /// <summary>Attaches a piece of the cue above the chest of the cue's owner, higher for tall characters.</summary>
    protected static CueStep AboveChest(int piece, float height) => new((cue, time) =>
        cue.Func.Attach(time, cue.Piece(piece), cue.Point(eHangPoint.RootChest), Vec3.Up * (height + cue.Info.Owner?.CharacterID switch
        {
            10 => 1,
            14 => 2,
            _ => 0,
        })), new CuePiece(piece, PieceLook.Sign));

    /// <summary>Attaches a piece of the cue to the cue's target, turned by the direction of the hit. The sound comes from the target.</summary>
    protected static CueStep Strike(int piece) => Strike(piece, static cue => cue.Info.TargetDir);

    protected static CueStep StrikeStraight(int piece) => Strike(piece, static _ => default);

    /// <summary>Attaches a piece of the cue to the cue's target, turned at random. The sound comes from the target.</summary>
    protected static CueStep StrikeAnyhow(int piece) => Strike(piece, static _ => AnyTurn());

    static CueStep Strike(int piece, Func<ListedCue, Vec3> turn) => new((cue, time) =>
    {
        cue.Func.SoundTarget = cue.Info.Target;
        cue.Func.Attach(time, cue.Piece(piece), cue.Info.Target, default, turn(cue));
    }, new CuePiece(piece, PieceLook.Hit));

    // Steps that show pieces of a cue in the world.

    /// <summary>Shows a piece of the cue at the position and in the direction that the cue was played with. The sound comes from the target.</summary>
    protected static CueStep Show(int piece) => new((cue, time) =>
    {
        cue.Func.SoundTarget = cue.Info.Target;
        cue.Func.Show(time, cue.Piece(piece), cue.Info.TargetPos, cue.Info.TargetDir);
    }, new CuePiece(piece, PieceLook.Area));

    /// <summary>
    /// Shows a piece of the cue at a position that is looked up when the cue begins, even if the step comes later. Without a direction the piece keeps its own.
    /// </summary>
    protected static CueStep Show(int piece, Func<ListedCue, Vec3?> place, Func<ListedCue, Vec3>? direction = null) => new((cue, time) =>
    {
        if (place(cue) is { } there) cue.Func.Show(time, cue.Piece(piece), there, direction?.Invoke(cue) ?? Vec3.Zero);
    }, new CuePiece(piece, PieceLook.Area));

    protected static CueStep Hide(int piece) => new((cue, time) => cue.Func.SetEnable(time, cue.Piece(piece), false));

    /// <summary>Keeps a piece of the cue from turning with the object to which it is attached.</summary>
    protected static CueStep Upright(int piece) => Always(cue =>
    {
        if (cue.Piece(piece).Live() is { } live) live.Placement.Rotation = Quat.Identity;
    });

    /// <summary>Makes the body of the cue's owner pulse with light.</summary>
    protected static CueStep Glow(float seconds, float change, float most) => new((cue, time) =>
    {
        cue.Func.FadeLoop(time, seconds, change, 0, most, value => cue.SetGlow((float)value!));
        cue.Finally(static ended => ended.SetGlow(0));
    });

    // Steps of cues for vibrations and shakes.

    /// <summary>Makes the device vibrate if the cue's owner is the player's own character.</summary>
    protected static CueStep Pulse(CmtFunction.eTapticType type) => new((cue, time) =>
    {
        if (IsMain(cue)) cue.Func.Tapic(time, type);
    });

    /// <param name="everybody">Whether the camera shakes for all players who see the cue, not only for the owner's.</param>
    protected static CueStep Shake(float seconds, Vec3 direction, float amplitude, float frequency, float change, bool everybody = false) =>
        new((cue, time) => cue.Func.CameraShake(time, seconds, direction, amplitude, frequency, change, everybody ? null : cue.Info.Owner));

    /// <summary>Shakes the character that was hit.</summary>
    protected static CueStep ShakeTarget(float seconds, Vec3 direction, float amplitude, float frequency, float change, bool everybody = false) =>
        new((cue, time) =>
        {
            if (cue.Info.TargetCharacter?.Actor.Live() is { } actor)
                cue.Func.ActorShake(time, seconds, direction, amplitude, frequency, change, actor, everybody ? null : cue.Info.Owner);
        });

    // Steps of cues for lines between two places, and for marks on the ground.

    /// <summary>Draws a line of the cue between two positions, anew in every frame. Hidden while one of them is missing.</summary>
    protected static CueStep Line(int piece, Func<ListedCue, Vec3?> from, Func<ListedCue, Vec3?> to) =>
        new((cue, _) => cue.Always(shown => Draw(shown.Piece(piece)?.Get<LineView>(), from(shown), to(shown))), new CuePiece(piece, PieceLook.Line));

    static void Draw(LineView? line, Vec3? from, Vec3? to)
    {
        if (line is null) return;
        line.IsEnabled = from is not null && to is not null;
        line.SetPoint(0, from ?? default);
        line.SetPoint(1, to ?? default);
    }

    /// <summary>Colours the cue's mark of a range red if the owner is an enemy of the viewer, else white.</summary>
    protected static CueStep RangeColour(int piece, string child) =>
        new((cue, _) => cue.TintRange(piece, child, Colour.White), new CuePiece(piece, PieceLook.Area, child));

    protected static Vec3 AnyTurn() => new(Chance.Range(0, 360), Chance.Range(0, 360), Chance.Range(0, 360));

    static CueStep Group(Action<ListedCue, float> begin, params CueStep[] steps) =>
        new(begin, [.. steps.SelectMany(static step => step.Pieces)]);
}
