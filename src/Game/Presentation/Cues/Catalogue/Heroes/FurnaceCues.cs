/*
 * Lists the steps of the flamethrower and FuelBomb cues, built wholly from the shared steps of
 * CueCatalogue.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class FurnaceCues : CueCatalogue
{
    /// <summary>
    /// Names differ in case, as in FlameThrower_Bump01 and Flamethrower_Bump02, and the lookup is
    /// case-sensitive, so keep each spelling. FlameThrower_Fire01 has no End and burns until its
    /// player stops it.
    /// </summary>
    protected override CueLine[] Lines =>
    [
        new("FlameThrower_Fire01", Pulse(ETT_SELECTION), Attach(0, Fire), Attach(1, Fire, index: 1), TriSkill),
        new("Flamethrower_Bodyshot01", Strike(0), End(0.2f)),
        new("FlameThrower_Bump01", TriSkill, Attach(0, RootChest), End(3.1f)),
        new("Flamethrower_Bump02", At(0.1f, Attach(0, RootBottom)), End(2)),
        new("Flamethrower_Shake01", Later(0.2f, Shake(0.3f, Down, 1.2f, 12, -4, everybody: true), Shake(0.3f, Forward, 1.2f, 12, -4, everybody: true)), End(1)),
        new("Flamethrower_UltiSkill2_Fire01", RangeColour(1, "eff_Range"), At(0.7f, Attach(0, RootBottom)),
            Attach(1, RootBottom, new(0, 0.5f, 0)), TriSkill, End(1.8f)),
        new("FuelBomb_Fire01", TriSkill, End(4.5f)),
        new("FuelBomb_2ndTrg01", Show(0), End(5)),
    ];
}
