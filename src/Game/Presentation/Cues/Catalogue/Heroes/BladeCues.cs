/*
 * Lists the steps of the Assassin and Knife cues, CanSneakAttack and HomeLaser_Fire01. The three
 * Knife_Bodyshot lines differ only in the delays they pass to Cut, while UnderThePlayer places the
 * marker of Assassin_Knife_Gizmo01.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class BladeCues : CueCatalogue
{
    /// <summary>
    /// Always receives only a delegate, which does not tell what pieces it uses. The gizmo line
    /// therefore declares piece 0 itself, so that CueLine.PieceCount becomes 1.
    /// </summary>
    protected override CueLine[] Lines =>
    [
        new("Assassin_Atk_Impact01", SoundFromTarget, Show(0, WhereItHit), End(1)),
        new("Assassin_Dash_BodyShot01", Strike(0), End(0.5f)),
        new("Assassin_Dash01", TriSkill, If(IsDetailed, Attach(0, RedBeam)), Either(WearsSkin(301), End(0.2f), End(0.8f))),
        new("Assassin_Knife_Gizmo01", Always(UnderThePlayer) with { Pieces = [new(0, PieceLook.Area)] }),
        new("Assassin_UltiSkill_Substitude01", TriSkill, Attach(0, RootBottom), End(1)),
        new("CanSneakAttack", Attach(1, Headshot, new(0, 0, 0.25f)), At(1.7f, Attach(0, Headshot, new(0, 0, 0.25f))),
            AtItsEnd(Hide(0), Attach(2, Headshot, new(0, 0, 0.25f)), End(1.5f))),

        new("Knife_Fire01", At(0.2f, Shake(0.1f, Left, 0.15f, 12, -0.8f)), TriSkill, End(0.9f)),
        new("Knife_Fire02", At(0.4f, Shake(0.1f, Left, 0.15f, 12, -0.8f)), TriSkill, End(0.9f)),
        new("Knife_Fire03", At(0.4f, Shake(0.1f, Left, 0.25f, 12, -0.8f)), TriSkill, End(1.9f)),
        new("Knife_Fire01b Knife_Fire02b", Show(0, PlaceOf(RootBottom), Face), End(0.5f)),
        new("Knife_Bodyshot01", Cut(0, 0)),
        new("Knife_Bodyshot02", Cut(0.2f, 0.25f)),
        new("Knife_Bodyshot03", Cut(0.1f, 0)),
        new("HomeLaser_Fire01 Knife_Impact01", StrikeStraight(0), End(1)),
    ];

    /// <summary>
    /// The outer At with delay 0 bundles the steps into one CueStep. Cut(0.2f, 0.25f) shows the hit
    /// after 0.2 seconds and shakes after 0.25; both delays must stay below the end at 0.4.
    /// </summary>
    static CueStep Cut(float shown, float shaken) => At(0,
        At(shown, Strike(0), If(IsVital, Strike(1))),
        Either(IsVital, Pulse(ETT_MEDIUM), Pulse(ETT_SELECTION)),
        At(shaken, ShakeTarget(0.2f, Left, 0.15f, 10, -0.05f, everybody: true)),
        End(0.4f));

    static void UnderThePlayer(ListedCue cue)
    {
        // Does nothing unless IsMain holds and the cue has a RootBottom point. The marker sits 0.2
        // along Y from that point.
        if (IsMain(cue) && cue.Point(RootBottom) is { } feet) cue.Func.Show(cue.Piece(0), feet.Placement.Position + new Vec3(0, 0.2f, 0), default);
    }
}
