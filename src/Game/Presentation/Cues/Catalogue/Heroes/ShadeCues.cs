/*
 * Plays the cues of the Shadow hero. ShadowShot runs a whole shot in order: the aura, the bullet,
 * TriSkill and the end, which depends on the arrival that Fly returns. The portal cue stays under
 * the watch of CloseWhenDead, which acts once the owner has died.
 */
using static DravGame.eHangPoint;

namespace DravGame;

sealed class ShadeCues : CueCatalogue
{
    /// <summary>
    /// The portal's Always step gets its Pieces by hand, because CloseWhenDead shows piece 1 from
    /// code, where no Show step declares it.
    /// </summary>
    protected override CueLine[] Lines =>
    [
        new("Shadow_Fire01", End(0.2f)),
        new("Shadow_Trajectory01", ShadowShot),
        new("Shadow_BodyShot01", Strike(1), Strike(0), End(0.2f)),
        new("Shadow_Impact01 Shadow_Skill01_BodyShot01", Strike(0), End(0.2f)),
        new("Shadow_Skill01_Fire01", TriSkill, Attach(0, RootTrajectory), End(1)),
        new("Shadow_Skill02_Fire01", TriSkill, At(0.2f, Attach(0, RootBottom)), End(1.2f)),
        new("Shadow_Skill02_Portal", Show(0, PlaceOf(RootBottom), Face), Always(CloseWhenDead) with { Pieces = [new(1, PieceLook.Area)] }),
        new("Shadow_UltriSkill_Fire01 Shadow_UltriSkill_Kill", TriSkill, Attach(0, RootBottom), End(1)),
        new("Shadow_UltriSkill_Buff01", Attach(0, RootBottom)),
    ];

    static readonly CueStep ShadowShot = new((cue, time) =>
    {
        // Begins before the muzzle is looked up, so a detailed shot shows its aura even if there
        // is no gun to fire from.
        If(IsDetailed, Attach(0, RootBottom), At(0.12f, Hide(0))).Begin(cue, time);
        if (Muzzle(cue, Trajectory) is not { } gun) return;
        float arrival = Fly(cue, 1, gun, 60, cue.Info.DeltaTime);
        TriSkill.Begin(cue, time);
        End(arrival + 1).Begin(cue, time);
    }, new(0, PieceLook.Aura), new(1, PieceLook.Bullet));

    /// <summary>Once the hero is dead, replaces the hero's portal by the cue's second piece, and ends the cue a second later.</summary>
    static void CloseWhenDead(ListedCue cue)
    {
        // An inactive portal marks the work as done: once it is hidden below, later runs return
        // here, and the DESTROY event is not fired again.
        if (cue.Info.Owner is not { Alive: false } owner || cue.Piece(0).Live() is not { Active: true } portal) return;
        portal.Active = false;
        cue.Func.Show(0, cue.Piece(1), portal.Placement.Position, owner.FaceDirection.vec3);
        cue.Func.FireEvent(1, Cinematic.eEventType.DESTROY);
    }
}
