/*
 * Plays the cues of the Bayonetta skills and of shots from two guns. TwinGuns fires one gun a shot
 * and BothGuns fires the pair together. Both send bullet and flash through FireGun, with the
 * pieces that TwinPieces declares, and both end the cue at once if IsHeldLevel fails.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class PulseCues : CueCatalogue
{
    protected override CueLine[] Lines =>
    [
        new("Bayonetta_TwoGun_Fire01", Pulse(ETT_SELECTION), TriSkill, End(0.5f)),
        new("Bayonetta_TwoGun_Trajectory01", TwinGuns),
        new("PatrolMonster_TwoGun_Trajectory01", BothGuns),
        new("Bayonetta_Impact01", StrikeStraight(0), End(0.1f)),
        new("Bayonetta_Bodyshot01", If(IsVital, Strike(2), Strike(3)), If(Not(IsVital), Strike(0), Strike(1)), End(0.2f)),
        new("Bayonetta_Headshot01", Pulse(ETT_MEDIUM), Either(WearsSkin(1101), Strike(2), Strike(0)), Strike(1),
            ShakeTarget(0.2f, Left, 0.04f, 10, 0), End(0.2f)),
        new("Bayonetta_Skill01_Fire01", TriSkill, Attach(0, RootBottom, new(0, 0, 0.3f)), End(0.8f)),
        new("Bayonetta_Skill02_Fire01", TriSkill, At(0.4f, Attach(0, RootChest)), At(0.5f, Show(3, PlaceOf(RootBottom, new(0, -0.1f, 0)), Aim)),
            Attach(1, FootL), Attach(2, FootR), End(1.9f)),
        new("Bayonetta_UltiSkill_Fire01", TriSkill, At(0.2f, Attach(0, Root)), At(1.2f, Shake(0.2f, Left, 0.1f, 6, -0.2f, everybody: true)), End(3)),
        new("Bayonetta_UltiSkill_Spark01", Pulse(ETT_HEAVY), Show(0), End(3)),
    ];

    /// <summary>
    /// Highest ammo count at which a hit is still bright: 5 is, 6 is not.
    /// </summary>
    const int LastRounds = 5;

    /// <summary>Fires the two guns in turn. The last rounds of a magazine are brighter when they hit.</summary>
    static readonly CueStep TwinGuns = Either(IsHeldLevel, At(0,
        Shake(0.1f, Left, 0.03f, 6, -0.1f),
        new CueStep(static (cue, _) =>
        {
            // A miss, or a skill without ammo, counts as not bright.
            bool isBright = cue.Info.IsHit && cue.Info.SkillInfo?.Ammo is { } ammo && ammo.CurAmmo <= VFixedPoint.Create(LastRounds);
            // Bullets 0 and 1 are the bright ones, 4 and 5 the plain ones, and each flash lies two
            // above its bullet. Gun 1 thus uses pieces 1 and 3 when bright, and 5 and 7 otherwise.
            int gun = TakeTurn(cue), bullet = gun + (isBright ? 0 : 4);
            FireGun(cue, RootTrajectory, gun, bullet, bullet + 2);
        }, TwinPieces),
        EndAfterFlight(50, 0.5f, Trajectory)), End(0));

    /// <summary>
    /// Uses the plain pieces alone, one bullet and one flash for each gun, so it needs neither a
    /// turn nor the ammo count.
    /// </summary>
    static readonly CueStep BothGuns = Either(IsHeldLevel, At(0,
        Shake(0.1f, Left, 0.03f, 6, -0.1f),
        new CueStep(static (cue, _) =>
        {
            FireGun(cue, RootTrajectory, 0, 4, 6);
            FireGun(cue, RootTrajectory, 1, 5, 7);
        }, TwinPieces),
        EndAfterFlight(50, 0.3f, Trajectory)), End(0));
}
