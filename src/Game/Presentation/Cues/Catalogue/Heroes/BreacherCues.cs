/*
 * Lists the steps of the Shotgun and Shotgunner cues, covering shots, reloading, impacts, the
 * collision and the ultimate skill. Most lines only combine shared steps; Shotgunner_Collide01
 * also switches an animation parameter through EndLoop.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class BreacherCues : CueCatalogue
{
    /// <summary>
    /// Shotgunner_Collide01 sets the loop flag through Do and clears it through Finally. Keep the
    /// two paired, or the flag stays set on the animation after the cue.
    /// </summary>
    protected override CueLine[] Lines =>
    [
        new("Shotgun_Fire01 Shotgun_Fire02", Pulse(ETT_LIGHT), TriSkill, End(1)),
        new("Shotgun_Bodyshot01 Shotgun_Headshot01", Strike(0), End(0.4f)),
        new("Shotgun_Reload01", Attach(0, Fire), End(1.2f)),
        new("Shotgunner_Shoot_Trajectory01 Shotgunner_Shoot_Trajectory02",
            Show(0, static cue => Muzzle(cue, RootTrajectory), Aim), Shake(0.1f, Left, 0.5f, 8, -0.8f), End(2)),
        new("Shotgunner_Shoot_Impact01", SoundFromTarget, Show(0, WhereItHit), End(0.4f)),
        new("Shotgunner_PowerShot01", TriSkill, End(4.8f)),
        new("Shotgunner_PowerShot02", Show(0, PlaceOf(Trajectory), AlongTheBarrel), Shake(0.2f, Left, 0.2f, 8, -0.3f, everybody: true), End(2.8f)),
        new("Shotgunner_Collide01", Attach(0, Root, new(0, 0, 1)), TriSkill,
            Do(static cue => EndLoop(cue, true)), Finally(static cue => EndLoop(cue, false)), End(0.7f)),
        new("Shotgunner_Collide_Shake01", Later(0.2f, Shake(0.4f, Left, 0.7f, 12, -0.4f)), End(1)),
        new("Shotgunner_UltiSkill_CrazyShot", At(0.2f, Attach(0, RootBottom)), At(1, Attach(1, Fire)), TriSkill, End(7)),
    ];

    /// <summary>
    /// A cue without an Animation is skipped by the null check, so both calls do nothing for it.
    /// </summary>
    static void EndLoop(ListedCue cue, bool isOver) => cue.Animation?.SetBool((int)ANIM_PARAM.IsLoopOver, isOver, false);
}
