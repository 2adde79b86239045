/*
 * Pairs the names of the DDT cues with the steps that play them, and needs no code besides the
 * table.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class PainterCues : CueCatalogue
{
    /// <summary>
    /// The lines of the buffs, of the spray gun's shot and of the poison bullet's shot have no End
    /// step, so they state no duration themselves. The others do.
    /// </summary>
    protected override CueLine[] Lines =>
    [
        new("DDT_SprayGun_Fire01", Pulse(ETT_SELECTION), TriSkill, Attach(0, RootTrajectory)),
        new("DDT_SprayGun_Bodyshot01", Strike(0), End(0.5f)),
        new("DDT_Hormone_Fire", TriSkill, Show(0), End(1)),
        new("DDT_Hormone_Buff", Attach(0, RootChest)),
        new("DDT_PoisonBullet_Fire01", Pulse(ETT_MEDIUM), TriSkill, Shake(0.1f, Left, 0, 0, 0)),
        new("DDT_PoisonBullet_2ndTrg01", Show(0), Shake(0.1f, Up, 0.25f, 12, -0.8f), End(0.8f)),
        new("DDT_PoisonGas_Fire01", Pulse(ETT_SELECTION), TriSkill, End(0.5f)),
        new("DDT_PoisonGas_2ndTrg01", Pulse(ETT_MEDIUM), Show(0), End(5)),
        new("DDT_PoisonGas_Buff01", Attach(0, RootBottom)),
        new("DDT_SkateRush_Fire01 DDT_SkateRush_Fire01_noVoice", TriSkill, At(0.2f, Attach(0, RootBottom)), End(0.8f)),
    ];
}
