/*
 * Lists the steps of the Sugar cues: jump bombs, the jelly wall and the honey laser. Bomb builds
 * one launch of the volley, NextColour chooses a piece from a stored count, and Laser moves a
 * piece along the aim.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class ConfectionerCues : CueCatalogue
{
    /// <summary>
    /// In Sugar_JumpBomb_2ndTrg01, vital hits show piece 2 if friendly and 3 if not; other hits
    /// show 0 or 1 in the same way.
    /// </summary>
    protected override CueLine[] Lines =>
    [
        new("Sugar_JumpBomb_Fire01", Pulse(ETT_LIGHT), Attach(0, Fire), TriSkill, End(0.5f)),
        new("Sugar_JumpBomb_2ndTrg01",
            Either(IsNoted("isVitalEffect"), Either(IsFriendly, Show(2), Show(3)), Either(IsFriendly, Show(0), Show(1))), End(0.9f)),
        new("Sugar_JumpBomb_Fire02", Bomb(0, 0.8f), Bomb(1, 1.2f), Bomb(2, 1.6f), Bomb(3, 2), Bomb(4, 2.4f), Bomb(5, 2.8f), TriSkill, End(3.5f)),
        new("Sugar_JumpBomb_2ndTrg02", NextColour, End(0.9f)),
        new("Sugar_JellyWall_Fire01", TriSkill, End(4.5f)),
        new("Sugar_JellyWall_2ndTrg01", End(5)),
        new("Sugar_JellyWall_Buff01", Show(0, Ground, Face)),
        new("Sugar_HoneyLaser_Fire01", Laser, At(LaserSeconds, Hide(0)), TriSkill, End(1.1f)),
        new("Sugar_HoneyLaser_Buff01", Attach(0, RootBottom)),
    ];

    /// <summary>
    /// The laser's move and the Hide in its line share LaserSeconds, so the piece vanishes as the
    /// move ends. 14 units in 0.35 seconds is 40 units a second.
    /// </summary>
    const float LaserLength = 14, LaserSeconds = 0.35f;
    const int Colours = 3;

    static CueStep Bomb(int piece, float seconds) => At(seconds, Pulse(ETT_LIGHT), Attach(piece, Fire), Shake(0.1f, Left, 0.15f, 12, -0.8f));

    /// <summary>
    /// Shows each bomb in another colour than the one before, in the order 0, 1, 2, 0. Then the order starts again, so colour 0 comes twice in a row.
    /// </summary>
    static readonly CueStep NextColour = new(static (cue, time) =>
    {
        // The count is kept in the data of cue.Func because this step object is shared. It runs
        // from 0 to 3: at 3, piece 0 is shown and 0 is stored.
        int turn = cue.Func.GetData<int>("PROCOUNT");
        Show(turn < Colours ? turn : 0).Begin(cue, time);
        cue.Func.SetData("PROCOUNT", turn < Colours ? turn + 1 : 0);
    }, new(0, PieceLook.Area), new(1, PieceLook.Area), new(2, PieceLook.Area));

    static readonly CueStep Laser = new(static (cue, time) =>
    {
        // If the muzzle, ground point or piece is missing, only this step is skipped; the line's
        // own End still applies.
        if (Muzzle(cue, Trajectory) is not { } gun || Ground(cue) is not { } feet || cue.Piece(0).Live() is not { } laser) return;
        cue.Func.Show(time, laser, gun, Aim(cue));
        // The end point is measured from the ground point, although the laser starts at the
        // muzzle.
        cue.Func.LinearMove(time, LaserSeconds, laser, null, offset: feet + Aim(cue).Normalized * LaserLength);
    }, new CuePiece(0, PieceLook.Bullet));
}
