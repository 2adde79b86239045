/*
 * Pairs the names of the StMaurice cues with the steps that play them. The table holds all the
 * behaviour: small lambdas in it read a place or a direction from the cue's info.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class LancerCues : CueCatalogue
{
    /// <summary>
    /// The body shot tests IsVital twice, the second time negated, so a hit plays either the heavy
    /// pulse with piece 1 or the light pulse with piece 0.
    /// </summary>
    protected override CueLine[] Lines =>
    [
        new("StMaurice_SpearShotReload_Start", At(0.8f, Attach(0, Fire, index: 2)), End(1.5f)),
        new("StMaurice_HunterSpearShotReload_Start", At(0.8f, Attach(0, Fire, index: 1)), End(1.5f)),
        new("StMaurice_Bodyshot01 StMaurice_Bodyshot02",
            If(IsVital, Pulse(ETT_HEAVY), Strike(1)), If(Not(IsVital), Pulse(ETT_LIGHT), Strike(0)), End(0.8f)),
        new("StMaurice_Impact01", StrikeAnyhow(0), End(0.26f)),
        new("StMaurice_StMauriceSpear_2ndTrg01", SoundFromTarget, Show(0, static cue => cue.Info.TargetPos),
            Shake(0.1f, Up, 0.25f, 12, -0.8f), End(1.5f)),
        new("StMaurice_StBlinkStart", TriSkill, Show(0, PlaceOf(Root), static cue => cue.Info.StartDir), At(0.3f, Attach(1, Root)), End(1)),
        new("StMaurice_HunterTimeBuff", Glow(6, 0.5f, -0.6f), Attach(0, Root), Upright(0)),
        new("StMaurice_SkinBuff01", Attach(0, Root), At(0.6f, Attach(1, Fire, index: 1), Attach(2, Fire, index: 2))),
    ];
}
