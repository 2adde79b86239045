using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class WeaverCues : CueCatalogue
{
    protected override CueLine[] Lines =>
    [
        new("Spider_MachineGun_Fire01", Pulse(ETT_SELECTION), TriSkill, End(0.5f)),
        new("Spider_MachineGun_Trajectory01", MachineGun),
        new("Spider_Gun_Impact01", StrikeAnyhow(0), End(0.1f)),
        new("Spider_Gun_Bodyshot01", Strike(0), Strike(1), End(0.2f)),
        new("Spider_FortGun_Bodyshot01 Spider_Gun_Headshot01", StrikeAnyhow(0), Strike(1), End(0.2f)),
        new("Spider_FortGun_Fire01", Pulse(ETT_SELECTION), End(0.1f)),
        new("Spider_FortGun_Trajectory01", FortShot),
        new("Spider_FortState_Fire01", If(IsMainWeaponInHand, TriSkill), Do(static cue => cue.Func.SetCharactorData("AimVec", Aim(cue))), End(1.5f)),
        new("Spider_FortGun_Gizmo_Buff01", RangeColour(0, "Mesh_Spider_Range01"),
            Show(0, PlaceOf(RootBottom, new(0, 0.2f, 0)), static cue => cue.Func.GetCharactorData<Vec3>("AimVec"))),
        new("Spider_Web_Fire01", TriSkill, End(0.5f)),
        new("Spider_Web_2ndTrg01", Show(0), End(3.5f)),
        new("Spider_UltiSkill_SpinningTop", At(0.5f, Attach(0, RootBottom), Attach(1, Trajectory), Attach(2, Trajectory, index: 1)), TriSkill, End(3.5f)),
    ];

    const float FortSpeed = 80;

    static readonly CueStep MachineGun = At(0, If(IsHeadShot, Shake(0.1f, Left, 0.03f, 6, -0.1f)),
        new CueStep(static (cue, _) =>
        {
            int gun = TakeTurn(cue), bullet = gun + (IsHeadShot(cue) ? 4 : 0);
            FireGun(cue, Trajectory, gun, bullet, bullet + 2);
            cue.Animation?.SetInt((int)ANIM_PARAM.RandomAtk, 1 - gun, false);
        }, TwinPieces),
        EndAfterFlight(50, 0.5f, Trajectory));

    /// <summary>Shows a shot that the hero fires while fixed to the ground. A delayed shot starts at the position that the gun has after the delay.</summary>
    static readonly CueStep FortShot = new(static (cue, _) =>
    {
        int bullet = IsHeadShot(cue) ? 2 : 0;
        float late = cue.Info.DeltaTime;
        if (Muzzle(cue, RootTrajectory) is not { } gun) return;
        float seconds = (cue.Info.TargetPos - gun).Length / FortSpeed;
        if (!IsDetailed(cue)) Fly(cue, bullet, gun, FortSpeed);
        else if (late <= 0)
        {
            if (IsHeadShot(cue)) Shake(0.1f, Left, 0.1f, 8, -0.3f).Begin(cue, 0);
            Fly(cue, bullet, gun, FortSpeed, late);
            Attach(bullet + 1, RootTrajectory).Begin(cue, 0);
        }
        else FireLater(cue, late, overdue =>
        {
            if (Muzzle(cue, Trajectory) is { } then)
            {
                Vec3 way = cue.Info.TargetPos - then;
                Send(cue, bullet, then + way.Normalized * (overdue * FortSpeed), way, 0, seconds);
            }
            Attach(bullet + 1, RootTrajectory).Begin(cue, 0);
        });
        TriSkill.Begin(cue, 0);
        End(seconds + 0.3f + (IsDetailed(cue) ? System.MathF.Max(late, 0) : 0)).Begin(cue, 0);
    }, new(0, PieceLook.Bullet), new(1, PieceLook.Flash), new(2, PieceLook.Bullet), new(3, PieceLook.Flash));
}
