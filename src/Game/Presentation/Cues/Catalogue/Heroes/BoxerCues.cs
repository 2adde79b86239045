/*
 * Lists the steps of the ShieldCat cues and of one projectile cue. Punches pair a pulse with a
 * shake at the same delay, Missile builds one launch of the missile volley, and FlyAhead moves the
 * projectile's fist on a path computed from the start position and the aim.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class BoxerCues : CueCatalogue
{
    /// <summary>
    /// The volley launches pieces 0 to 5 from 0.2 to 1.7 seconds, 0.3 apart, and ends 0.2 after the
    /// last. Piece 6 is attached from the start, so another missile needs an unused piece number
    /// and a later End.
    /// </summary>
    protected override CueLine[] Lines =>
    [
        new("ShieldCat_Boxing_Fire01", At(0.2f, Pulse(ETT_MEDIUM), Shake(0.15f, Left, 0.25f, 12, -0.8f)), TriSkill, Attach(0, RootBottom), End(0.7f)),
        new("ShieldCat_Boxing_Fire02", At(0.2f, Pulse(ETT_MEDIUM), Shake(0.15f, Left, 0.25f, 12, -0.8f)), TriSkill, Attach(0, RootBottom), End(0.8f)),
        new("ShieldCat_Boxing_Fire03", At(0.55f, Pulse(ETT_HEAVY), Shake(0.3f, Up, 0.4f, 12, -0.8f)), TriSkill, Attach(0, RootBottom), End(1.65f)),
        new("ShieldCat_Boxing_Bodyshot01", Strike(0), ShakeTarget(0.2f, Left, 0.15f, 10, -0.05f, everybody: true), End(1)),
        new("ShieldCat_BoxingBuff_01", Attach(0, RootTrajectory), Attach(1, RootTrajectory, index: 1)),
        new("ShieldCat_DefAtkState_Fire01", TriSkill, End(0.8f)),
        new("ShieldCat_EarthShake_Fire01", At(0.4f, Pulse(ETT_HEAVY), Shake(0.1f, Left, 1.2f, 8, -0.8f)),
            Show(0, PlaceOf(RootBottom), Aim), TriSkill, End(1.4f)),
        new("ShieldCat_Missile_Fire01", Attach(6, RootChest),
            Missile(0, 0.2f), Missile(1, 0.5f), Missile(2, 0.8f), Missile(3, 1.1f), Missile(4, 1.4f), Missile(5, 1.7f), TriSkill, End(1.9f)),
        new("ShieldCat_Missile_2ndTrg01", Show(0), End(0.6f)),
        new("ShieldCat_Shield_Fire01", Attach(0, RootBottom), TriSkill),
        new("Projectile_eff_BoxingCat_UltiSkill_Bullet2", FlyAhead, Show(1, static cue => cue.Placement.Position), AtItsEnd(Hide(0), End(1))),
    ];

    /// <summary>
    /// The fist covers 16 units in 0.43243244 seconds, about 37 units a second. Change both values
    /// together to keep that speed.
    /// </summary>
    const float Ahead = 16, SecondsAhead = 0.43243244f;

    static CueStep Missile(int piece, float seconds) => At(seconds, Pulse(ETT_LIGHT), Shake(0.1f, Left, 0.2f, 4, -0.4f), Attach(piece, RootChest));

    /// <summary>Lets the fist fly along the aim, whatever way the simulated fist takes.</summary>
    static readonly CueStep FlyAhead = new(static (cue, time) =>
    {
        // The fist starts at StartPos, and its end point is computed from there too. Normalizing
        // the aim keeps the distance at 16 however long the aim vector is.
        cue.Func.Show(time, cue.Piece(0), cue.Info.StartPos, default);
        if (cue.Piece(0).Live() is { } fist)
            cue.Func.LinearMove(time, SecondsAhead, fist, null, offset: cue.Info.StartPos + Aim(cue).Normalized * Ahead);
    }, new CuePiece(0, PieceLook.Bullet));
}
