/*
 * Pairs the names of the Plover cues with the steps that play them, and needs no code besides the
 * table.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class SeekerCues : CueCatalogue
{
    /// <summary>
    /// In Plover_TracingBomb_Bodyshot01 the outer If guards the strike alone. Without a struck
    /// actor neither piece is shown, but End still ends the cue after 0.5 seconds.
    /// </summary>
    protected override CueLine[] Lines =>
    [
        new("Plover_Trajectory01", End(0.5f)),
        new("Plover_TracingBomb_Fire01", Pulse(ETT_LIGHT), TriSkill, Attach(0, RootTrajectory), End(0.3f)),
        new("Plover_TracingBomb_2ndTrg01", Show(0), End(0.7f)),
        new("Plover_TracingBomb_Bodyshot01", If(HasStruckActor, Either(IsVital, Strike(1), Strike(0))), End(0.5f)),
        new("Plover_TracingBomb_Bodyshot01_Vital", Strike(0), End(0.5f)),
        new("Plover_Cocoon_Fire01 Plover_Twine_Fire01", TriSkill, End(0.5f)),
        new("Plover_Twine_2ndTrg01", Pulse(ETT_LIGHT), End(0.5f)),
        new("Plover_Cocoon_Buff01 Plover_Link_Buff02 Plover_Twine_Buff01 Plover_UltiSkill_Buff01", Attach(0, RootBottom)),
        new("Plover_Link_Buff01", Attach(0, RootChest), Line(0, PlaceOf(RootChest), AboveCaster)),
        new("Plover_UltiSkill_Fire01", TriSkill, Attach(0, RootBottom), End(1)),
    ];
}
