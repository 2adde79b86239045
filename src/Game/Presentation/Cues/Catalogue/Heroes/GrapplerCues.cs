/*
 * Lists the steps of the F0 cues for the Assault and Sniper forms, the skills and the hook. Shots
 * without special needs share lines across forms, while each trajectory has its own Tracer
 * settings, turned into a step through Step.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class GrapplerCues : CueCatalogue
{
    /// <summary>
    /// F0_Skill01_Fire01 uses the key "ToSniper" twice: for the sound parameter F0_state, which is
    /// 1 if set and 0 if not, and for choosing piece 0 or piece 1. Keep both uses in agreement, or
    /// sound and picture will show different forms. F0_Hook has no End, so its line between the
    /// Projectile point and the cue's own position stays until the cue is ended from outside.
    /// </summary>
    protected override CueLine[] Lines =>
    [
        new("F0_Assault_Fire01 F0_Sniper_Fire01", End(0.2f)),
        new("F0_Assault_Trajectory01", new Tracer(60) { Weapon = "F0", Flash = 0.12f, Tail = 1, TrailShare = 0.9f }.Step),
        new("F0_Sniper_Trajectory01", new Tracer(60) { Weapon = "F0", Flash = 0.25f, Tail = 2, TrailShare = 0.9f }.Step),
        new("F0_UltriSniper_Trajectory01",
            new Tracer(60) { Weapon = "F0", Flash = 0.12f, Tail = 2, TrailShare = 0.9f, IsMuzzleFree = true }.Step),
        new("F0_Assault_Impact01 F0_Sniper_Impact01 F0_SuperSniper_Impact01", Strike(0), End(0.2f)),
        new("F0_Assault_BodyShot01 F0_Sniper_BodyShot01 F0_SuperSniper_BodyShot01", Strike(1), Strike(0), End(0.2f)),
        new("F0_Assault_HeadShot01 F0_Sniper_HeadShot01 F0_SuperSniper_HeadShot01",
            Strike(0), Strike(1), ShakeTarget(0.2f, Left, 0.04f, 10, 0), End(0.2f)),
        new("F0_Assault_Skill02_Fire01 F0_Sniper_Skill02_Fire01", TriSkill, End(0.5f)),
        new("F0_Assault_Skill02_Buff01", Attach(0, RootBottom)),
        new("F0_Skill01_Fire01", Do(static cue => (cue.SoundUserParamName, cue.SoundUserParamValue) = ("F0_state", cue.Func.GetData<bool>("ToSniper") ? 1 : 0)),
            Either(IsNoted("ToSniper"), Attach(0, RootBottom), Attach(1, RootBottom)), End(0.5f)),
        new("F0_Skill01_Buff01 F0_UltriSkill_Buff01", Attach(0, Fire)),
        new("F0_UltriSkill01_Fire01", TriSkill, Attach(0, Root), End(10)),
        new("F0_Hook", Pulse(ETT_MEDIUM), Shake(0.1f, Left, 0, 0, 0), TriSkill, Attach(0, Projectile),
            Line(0, PlaceOf(Projectile), static cue => cue.Placement.Position)),
    ];
}
