/*
 * Lists the steps of the cues whose names begin with Archer_, from aiming and firing to hits,
 * buffs and skills. CueCatalogue creates the class, reads Lines and files each line under every
 * name in it, prefixed with "Cmt_". When a cue begins, CueLine.Begin starts the steps in the order
 * written. TowardTarget supplies a direction that depends on the single cue, so it is passed as a
 * function and not as a value.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class ArcherCues : CueCatalogue
{
    /// <summary>
    /// The two If steps of Archer_Arrow_Bodyshot01 have opposite conditions, so one branch runs:
    /// vital hits end after 0.5 seconds, others after 0.2. Keep an End in both. In
    /// Archer_PowerArrow_Fire01, piece 1 appears at once and piece 0 after 0.7 seconds, 0.4 before
    /// the end at 1.1.
    /// </summary>
    protected override CueLine[] Lines =>
    [
        new("Archer_Arrow_Aim01 Archer_FlashArrow_Aim01", Attach(0, RootTrajectory, new(0, 0, 0.5f))),
        new("Archer_ArrowFire01", End(0)),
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

    /// <summary>From the archer's feet.</summary>
    static Vec3 TowardTarget(ListedCue cue) =>
        cue.Info.Target is { } target && cue.Info.Owner?.Actor.Live() is { } actor ? target.Placement.Position - actor.Placement.Position : default;
}
