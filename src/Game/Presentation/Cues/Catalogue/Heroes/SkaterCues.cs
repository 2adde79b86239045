/*
 * Pairs the names of the RockyPotter cues with the steps that play them. The table holds all the
 * behaviour, and names that differ only in their voice share a line.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class SkaterCues : CueCatalogue
{
    /// <summary>
    /// RockyPotter_Jetjump_Survival and RockyPotter_PushJetBomb_Fire01 bring in their pieces at 0.1
    /// seconds and shake at 0.2, so the shake follows the effect. For the drone bomb, skin 2101
    /// selects piece 1 instead of piece 0, at the same hang point.
    /// </summary>
    protected override CueLine[] Lines =>
    [
        new("RockyPotter_RockyShot_Fire01", Pulse(ETT_MEDIUM), Attach(0, Fire), Shake(0.1f, Left, 0.15f, 12, -0.8f), TriSkill, End(0.3f)),
        new("RockyPotter_RockyShot_2ndTrg01", Show(0), Shake(0.1f, Up, 0.25f, 12, -0.8f), End(0.8f)),
        new("RockyPotter_JetJump_Fire01 RockyPotter_JetJump_Fire01_noVoice",
            Pulse(ETT_LIGHT), TriSkill, Shake(0.1f, Up, 0.2f, 12, -0.8f), Attach(0, RootBottom), End(0.4f)),
        new("RockyPotter_Jetjump_Survival",
            At(0.1f, Show(0, PlaceOf(RootBottom))), At(0.2f, Shake(0.1f, Left, 0.25f, 12, -0.8f)), TriSkill, End(0.4f)),
        new("RockyPotter_PushJetBomb_Fire01", At(0.1f, Attach(0, RootBottom), Show(1, PlaceOf(RootBottom), Face)),
            At(0.2f, Shake(0.1f, Left, 0.25f, 12, -0.8f)), TriSkill, End(0.4f)),
        new("RockyPotter_ScoutDroneBomb_Fire01", At(0.1f, Either(WearsSkin(2101), Attach(1, RootChest), Attach(0, RootChest))), TriSkill, End(4.5f)),
        new("RockyPotter_ScoutDroneBomb_2ndTrg01", Pulse(ETT_MEDIUM), Show(0), Shake(0.1f, Up, 0.25f, 12, -0.8f), End(1)),
    ];
}
