/*
 * Plays the cues of the Andrey weapon and skills. A shot takes its bullet and flash from one pair
 * of pieces for head shots and from another for the rest, and TakeTurn chooses the gun. The pulse
 * of a shot stands outside the IsHeldLevel test, so it plays even when the bullet does not.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class ReturnerCues : CueCatalogue
{
    /// <summary>
    /// In the looping shield the skin decides which of pieces 0 and 1 is attached, so Upright is
    /// given for both.
    /// </summary>
    protected override CueLine[] Lines =>
    [
        new("Andrey_Fire01 Andrey_Fire02", End(0.4f)),
        new("Andrey_Trajectory01", Either(IsHeadShot, Pulse(ETT_MEDIUM), Pulse(ETT_SELECTION)), If(IsHeldLevel, Shake(0.1f, Left, 0.03f, 6, -0.1f),
            Either(IsHeadShot, FromEitherHand(3, 2), FromEitherHand(1, 0)), TriSkill, EndAfterFlight(50, 0.5f, Trajectory))),
        new("Andrey_Impact01", StrikeStraight(0), End(0.26f)),
        new("Andrey_BodyShot01", Strike(1), Strike(0), End(0.2f)),
        new("Andrey_HeadShot01", Strike(0), Strike(1), ShakeTarget(0.2f, Left, 0.04f, 10, 0), End(0.2f)),
        new("Andrey_CloakProjectile_Fire01", TriSkill, End(1)),
        new("Andrey_CloakProjectile_Hit", SoundFromTarget,
            Show(0, static cue => cue.Info.Target?.Placement.Position, static _ => AnyWay()), End(1)),
        new("Andrey_CloakShield_Fire", TriSkill, End(10005.33f)),
        new("Andrey_CloakShield_Buff", Attach(0, RootBottom), Upright(0)),
        new("Andrey_CloakShield_Buff_loop", Either(WearsSkin(1301), Attach(1, RootBottom), Attach(0, RootBottom)), Upright(0), Upright(1)),
        new("Andrey_UltiSkill_Fire", TriSkill, Attach(0, RootBottom), End(2.3f)),
    ];

    /// <summary>
    /// The piece numbers appear twice: FireGun plays them, and the list at the end declares their
    /// looks to the step. A head shot uses bullet 3 and flash 2.
    /// </summary>
    static CueStep FromEitherHand(int bullet, int flash) => new((cue, _) => FireGun(cue, Trajectory, TakeTurn(cue), bullet, flash),
        new(bullet, PieceLook.Bullet), new(flash, PieceLook.Flash));

    /// <summary>
    /// Draws the three components separately, none below 0, so that repeated hits do not all turn
    /// the piece the same way.
    /// </summary>
    static Vec3 AnyWay() => new(Chance.Range(0, 180), Chance.Range(0, 180), Chance.Range(0, 180));
}
