/*
 * Lists the steps of cues whose names begin with Archer_, including Archer_Arrow_Trajectory01,
 * which flies a visible arrow. That line picks Arrow(2, 3) for a vital hit and Arrow(0, 1)
 * otherwise, so each kind has its own arrow and flash piece. Arrow works out the flight time from
 * the distance, schedules showing, moving and hiding, and ends the cue itself.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class BowyerCues : CueCatalogue
{
    /// <summary>
    /// The trajectory line has no End of its own because Arrow begins one on both of its paths; a
    /// replacement step must do so too.
    /// </summary>
    protected override CueLine[] Lines =>
    [
        new("Archer_Arrow_Aim01 Archer_FlashArrow_Aim01", Attach(0, RootTrajectory, new(0, 0, 0.5f))),
        new("Archer_ArrowFire01", End(0)),
        new("Archer_Arrow_Trajectory01", Either(IsVital, Pulse(ETT_HEAVY), Pulse(ETT_LIGHT)), Shake(0.1f, Left, 0.5f, 8, -0.8f),
            Either(IsVital, Arrow(2, 3), Arrow(0, 1)), TriSkill),
        new("Archer_Arrow_Impact01", StrikeStraight(0), End(0.2f)),
        new("Archer_Arrow_Headshot01", Pulse(ETT_SUCCESS), Strike(0), Strike(1), ShakeTarget(0.2f, Left, 0.04f, 10, 0), End(0.5f)),
        new("Archer_Arrow_Bodyshot01",
            If(IsVital, Pulse(ETT_SUCCESS), Strike(2), ShakeTarget(0.2f, Left, 0.04f, 10, 0), End(0.5f)),
            If(Not(IsVital), Strike(0), Strike(1), ShakeTarget(0.2f, Left, 0.04f, 10, 0, everybody: true), End(0.2f))),
        new("Archer_ArrowBomb_Buff01", Show(0, PlaceOf(RootChest))),
        new("Archer_ArrowBomb_Buff02", Attach(0, RedBeam)),
        new("Archer_ArrowSector_Fire01 Archer_Barrage_Fire01", TriSkill, At(0.1f, Attach(0, RootChest)), End(1.5f)),
        new("Archer_Barrage_Buff01", Show(0, PlaceOf(RootBottom), Face)),
        new("Archer_Barrage_Buff02", Either(IsFriendly, Show(1, PlaceOf(RootBottom), Face), Show(0, PlaceOf(RootBottom), Face))),
        new("Archer_FlashArrow_Fire01", Attach(0, RootBottom), End(1)),
        new("Archer_Leap_Fire01", TriSkill, End(1)),
        new("Archer_PowerArrow_Fire01", TriSkill, At(0.7f, Attach(0, RootBottom)), Attach(1, RootBottom, new(0, 0.5f, 0)), End(1.1f)),
        new("Archer_PowerArrow01", TriSkill, Show(0, PlaceOf(Fire), TowardTarget), End(0.5f)),
        new("Archer_Slash01", TriSkill, Attach(0, Fire), End(2)),
        new("Archer_TimeArrow_Fire01", TriSkill, End(0.1f)),
        new("Archer_TimeArrow_2ndTrg01", Show(1), Shake(0.4f, Forward, 0.16f, 8, -0.2f), End(1)),
        new("Archer_UltiSkill_Fire01", TriSkill, At(0.2f, Attach(0, RootBottom)), End(5)),
    ];

    /// <summary>
    /// Flight time grows with distance: 30 units take 0.3 seconds, which is 100 units a second.
    /// </summary>
    const float SecondsAUnit = 0.01f;

    /// <summary>Lets an arrow fly in a flat curve. Its shaft vanishes on arrival; everything else on it stays for a while.</summary>
    static CueStep Arrow(int arrow, int flash) => new((cue, time) =>
    {
        // Without a muzzle there is no starting point, so the cue ends at once; merely returning
        // would leave it without an End.
        if (Muzzle(cue, Trajectory) is not { } bow)
        {
            End(0).Begin(cue, time);
            return;
        }
        // The 2 added along Z affects both the direction shown and the flight time. With the bow
        // at the origin and the target position at (0, 0, 28), way is (0, 0, 30) and the flight
        // takes 0.3 seconds.
        Vec3 way = cue.Info.TargetPos - bow + new Vec3(0, 0, 2);
        float seconds = way.Length * SecondsAUnit;
        if (cue.Piece(arrow).Live() is { } shown)
        {
            SceneObject? shaft = shown.Placement.Find("Bullet")?.Object;
            cue.Func.SetEnable(time, shaft, true);
            cue.Func.Show(time, shown, bow, way);
            cue.Func.HermiteMove(time, seconds, shown, cue.Info.Target, default, 2, 1, -2, 1, true, false);
            cue.Func.SetEnable(time + seconds, shaft, false);
            // The arrival time is stored on the cue, since cues of a class share this step object.
            // It is set only if the arrow piece is live.
            cue.Arrival = time + seconds;
        }
        if (IsDetailed(cue)) cue.Func.Attach(time, cue.Piece(flash), cue.Point(RootTrajectory), Down);
        // This stands outside the check for a live arrow, so the cue ends even without one. A
        // flight of 0.3 seconds ends the cue at 1.3, one second after arrival.
        End(seconds + 1).Begin(cue, time);
    }, new(arrow, PieceLook.Bullet, "Bullet"), new(flash, PieceLook.Flash));

    /// <summary>Direction from the archer's feet to the target.</summary>
    static Vec3 TowardTarget(ListedCue cue) =>
        cue.Info.Target is { } target && cue.Info.Owner?.Actor.Live() is { } actor ? target.Placement.Position - actor.Placement.Position : default;
}
