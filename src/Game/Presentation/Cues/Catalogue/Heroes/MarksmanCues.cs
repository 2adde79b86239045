/*
 * Plays the cues of the sniper weapons and the Sniper skills from a table of names and steps. The
 * trajectory of the SniperRifle picks piece 1 for a head shot and piece 0 otherwise. SmokingBullet
 * then finds the muzzle, starts the smoke, sends the bullet off and, if asked to, sets the end of
 * the cue.
 */
using Engine.Visuals;
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class MarksmanCues : CueCatalogue
{
    protected override CueLine[] Lines =>
    [
        new("SniperRifle_Fire01", Pulse(ETT_LIGHT),
            If(IsDetailed, Either(IsHeadShot, Show(1, PlaceOf(Fire), AlongTheBarrel), Show(0, PlaceOf(Fire), AlongTheBarrel))), End(0.7f)),
        new("SniperRifle_Trajectory01", Shake(0.1f, Left, 0.5f, 8, -0.8f), Either(IsHeadShot, SmokingBullet(1), SmokingBullet(0)), TriSkill),
        new("SniperRifle_Impact01", StrikeStraight(0), End(1)),
        new("SniperRifle_Bodyshot01", Strike(0), Strike(1), End(1)),
        new("SniperRifle_Headshot01", Pulse(ETT_HEAVY), Strike(0), Strike(1), ShakeTarget(0.2f, Left, 0.04f, 10, 0), End(1)),
        new("SniperRifle_Reload01", End(4.5f)),
        new("Sniper_BroadenView_Fire01", TriSkill, Attach(0, Root, new(0, -0.2f, 0)), End(2.5f)),
        new("Sniper_OpticalCamouflage_Fire01", TriSkill, End(0.5f)),
        new("Sniper_OpticalCamouflage_2ndTrg01", Show(0, PlaceOf(Impact, new(0, -3, 0)))),
        new("Sniper_Stealth_Fire01", TriSkill, End(0.3f)),
        new("Sniper_ThroughWallBullet_Fire01", Pulse(ETT_LIGHT), TriSkill, End(0.2f)),
        new("Sniper_ThroughWallBullet_Buff01", Attach(0, RootBottom), Attach(1, Root)),
        new("ThroughSniper_Fire01", If(IsDetailed, At(0.14f, Show(0, PlaceOf(Fire), AlongTheBarrel))), End(0.7f)),
        new("ThroughSniper_Trajectory01", Shake(0.1f, Left, 0.5f, 8, -0.8f),
            Later(0.14f, SmokingBullet(0, ends: false)), TriSkill, EndAfterFlight(Speed, 2.5f, RootTrajectory)),
    ];

    /// <summary>
    /// In units a second. The flight, the stop of the smoke and EndAfterFlight share this value, so
    /// that they agree on the moment of arrival.
    /// </summary>
    const float Speed = 100;

    /// <summary>Lets a bullet fly that vanishes on arrival, while its smoke stays for a while.</summary>
    static CueStep SmokingBullet(int piece, bool ends = true) => new((cue, time) =>
    {
        if (cue.Piece(piece).Live() is not { } bullet || Muzzle(cue, RootTrajectory) is not { } gun) return;
        if (bullet.Placement.Find("yan")?.Object.Get<Particles>() is { } smoke)
        {
            smoke.IsEmitting = true;
            // Emission stops when the bullet arrives: over 50 units that is after 50 / 100 = 0.5
            // seconds.
            cue.Func.Wait((cue.Info.TargetPos - gun).Length / Speed, () => smoke.IsEmitting = false);
        }
        float arrival = Fly(cue, piece, gun, Speed, 0, "Bullet");
        // Smoke that is already in the air has 2.5 seconds left after the arrival.
        // ThroughSniper_Trajectory01 passes false, because its own EndAfterFlight step ends that
        // cue with the same margin.
        if (ends) End(arrival + 2.5f).Begin(cue, time);
    }, new CuePiece(piece, PieceLook.Bullet, "Bullet"));
}
