using System.Collections.Generic;
using Engine.Visuals;
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class TinkerCues : CueCatalogue
{
    protected override CueLine[] Lines =>
    [
        new("Engineer_Trajectory01", Either(IsHeadShot,
            At(0, Shake(0.1f, Left, 0.03f, 6, -0.1f), Bullet(2, 50, Trajectory, 0.5f), If(IsDetailed, AttachRolled(3, Fire, Vec3.Right))),
            At(0, Bullet(0, 50, Trajectory, 0.5f), If(IsDetailed, AttachRolled(1, Fire, Vec3.Right)))), TriSkill),
        new("EngineerRobot_Trajectory01", Attach(1, Trajectory), Bullet(0, 50, Trajectory, 0.5f, stays: true), TriSkill),
        new("EngineerRobot_Trajectory02", Show(1, PlaceOf(Trajectory), TowardTarget), Bullet(0, 50, Trajectory, 0.5f),
            If(IsDetailed, Attach(2, Trajectory)), TriSkill),
        new("Engineer_Shoot_Impact01", StrikeStraight(0), End(0.8f)),
        new("Engineer_Bodyshot01 Engineer_Headshot01", Strike(0), End(0.2f)),
        new("Engineer_Robot_Bodyshot01 Engineer_Robot_Bodyshot02", Strike(0), Strike(1), End(0.2f)),
        new("Engineer_BuildRobot_Fire01", Pulse(ETT_LIGHT), TriSkill, End(1)),
        new("Engineer_BuildRobot01", Show(0, PlaceOf(Impact, new(0, -0.5f, 0.5f))), BuildUp, End(2.5f)),
        new("Engineer_FulsedFieldBuild_Fire01", TriSkill, End(1)),
        new("PulsedField_Attack01", Show(0, PlaceOf(Impact)), End(5)),
        new("Engineer_UltiSkill_StrengthenRobot", Attach(0, RootBottom), TriSkill, End(3)),
        new("Engineer_RobotBuild_BanAtk_Buff01", Attach(0, RootBottom)),
        new("Engineer_Robot_Gizmo_Buff01", RangeColour(0, "eff_Range"), Show(0, PlaceOf(RootBottom, new(0, 0.2f, 0)))),
    ];

    static Vec3 TowardTarget(ListedCue cue) => cue.Info.TargetPos - cue.Point(Trajectory)?.Placement.Position ?? default;

    /// <summary>Hides a new robot and its lamp for 0.7 seconds, so that it seems to come out of the dust of its construction.</summary>
    static readonly CueStep BuildUp = Do(static cue =>
    {
        if (cue.Info.Owner?.Actor.Live()?.Object.Below<FigureView>() is not { } body) return;
        List<Drawable> parts = body.Object.AllBelow<Drawable>();
        Show(false);
        cue.Func.Wait(0.7f, () => Show(true));
        cue.Finally(_ => Show(true));

        void Show(bool isShown)
        {
            foreach (Drawable part in parts) part.IsEnabled = isShown;
        }
    });
}
