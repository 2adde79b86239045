/*
 * Lists the steps of the TianYuan cues: cannon shots, their second triggers, weapon switching,
 * buffs and the ultimate skill. The lines combine shared steps from CueCatalogue, and Flare adds
 * one that changes the glow of a body instead of showing a piece.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class BastionCues : CueCatalogue
{
    /// <summary>
    /// Names are looked up with exact case, so Tianyuan_SwitchCannon_Fire01 must keep its
    /// lower-case y.
    /// </summary>
    protected override CueLine[] Lines =>
    [
        new("TianYuan_FarCannon_Fire01", Pulse(ETT_MEDIUM), Attach(0, Fire), TriSkill, End(0.5f)),
        new("TianYuan_FarCannon_Fire02", Pulse(ETT_MEDIUM), Attach(0, Fire), TriSkill, End(0.15f)),
        new("TianYuan_FarCannon_2ndTrg01", Either(IsNoted("isVitalEffect"), Show(1), Show(0)), End(1)),
        new("TianYuan_FarCannon_2ndTrg02", Show(0), End(1)),
        new("Tianyuan_SwitchCannon_Fire01", Pulse(ETT_SELECTION), If(IsMainWeaponInHand, TriSkill), End(0.5f)),
        new("TianYuan_SwitchWeapon_Buff", Flare),
        new("TianYuan_DragonFlame_Buff", Attach(0, RootBottom, new(0, -1, 2))),
        new("TianYuan_Flyover_Buff", Attach(0, Root, new(0, -1, 0))),
        new("TianYuan_UltiSkill_Fire01", Pulse(ETT_HEAVY), TriSkill, At(0.2f, Attach(0, Root)),
            At(1.1f, Shake(0.2f, Left, 0.1f, 6, -0.2f, everybody: true)), End(3)),
        new("TianYuan_UltiSkill_2ndTrg01", Show(0), End(1.2f)),
    ];

    /// <summary>
    /// The glow is 3 * (1 - share): 3 at share 0, 1.5 at share 0.5 and 0 at share 1.
    /// </summary>
    const float Brightest = 3;

    /// <summary>Lights up the body of the cue's owner, which then goes back to normal.</summary>
    static readonly CueStep Flare = new(static (cue, time) =>
        cue.Func.Fade(time, -1, 1.5f, share => cue.SetGlow(Brightest * (1 - (float)share!))));
}
