/*
 * Plays the cues of the Nurse skills. Most lines are plain lists of steps, but the cure beam
 * changes while it is shown. ShowVitalBeam switches between its two pieces, TurnWithAim turns the
 * separate vital beam with the aim if IsMain holds, and WhereTheBeamEnds casts a ray to place the
 * impact.
 */
using Engine.Physics;
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class MedicCues : CueCatalogue
{
    protected override CueLine[] Lines =>
    [
        new("Nurse_CureArea_Fire01 Nurse_PushBomb_Fire01", TriSkill, End(0.5f)),
        new("Nurse_CureArea_2ndTrg01", Pulse(ETT_MEDIUM), Either(IsFriendly, Show(0), Show(1)), End(5)),
        new("Nurse_Cureline01", Attach(0, RootTrajectory), Attach(1, RootTrajectory), TriSkill, Later(0, Always(ShowVitalBeam))),
        new("Nurse_Cureline01_Vital", Attach(0, RootTrajectory), TriSkill, If(IsMain, Always(TurnWithAim))),
        new("Nurse_Cureline_Bodyshot01", Strike(0), End(0.2f)),
        new("Nurse_Cureline_Bodyshot02", new((cue, time) => cue.Func.Attach(time, cue.Piece(0), cue.Point(Impact), default, cue.Info.TargetDir),
            new CuePiece(0, PieceLook.Hit)), End(0.2f)),
        new("Nurse_Cureline_Impact01", SoundFromTarget, Show(0, WhereTheBeamEnds), End(1)),
        new("Nurse_MoveHurt_Fire01", TriSkill, Attach(0, Fire), End(1)),
        new("Nurse_MoveHurt_2ndTrg01", Show(0), End(3)),
        new("Nurse_PushBomb_2ndTrg01", Pulse(ETT_MEDIUM), Show(0), End(1.5f)),
        new("Nurse_TractionBomb_2ndTrg01", Show(0), End(1.5f)),
        new("Nurse_Speedup01", TriSkill, Attach(0, RootBottom), End(1)),
        new("Nurse_SpeedupAura Nurse_SpeedupBuff", Attach(0, RootBottom)),
    ];

    /// <summary>Shows the special beam from a hit on a vital spot until the weapon can hit again, and the plain beam at all other times.</summary>
    static void ShowVitalBeam(ListedCue cue)
    {
        if (BattleEngine.Current is not { } engine || cue.Info.SkillInfo is not { } skill) return;
        // The ticks since the last vital hit, times the length of a tick, give the time passed: 4
        // ticks of 0.05 make 0.2.
        VFixedPoint since = engine.Dt * VFixedPoint.Create(engine.Ticks - skill.Fx.LastVitalAttackTime);
        // The limit itself still counts: with an interval of 0.25 and a play time of 0.5, the
        // special beam shows up to 0.75.
        bool isVital = since <= skill.Info.ShootInterval + skill.Info.ForcePlayTime;
        cue.Switch(0, !isVital);
        cue.Switch(1, isVital);
    }

    /// <summary>
    /// Takes the yaw from the gizmo's main vector and sets the other two angles to 0. Without a
    /// gizmo or a live beam the angles stay as they are.
    /// </summary>
    static void TurnWithAim(ListedCue cue)
    {
        if (WeaponGizmo.Instance.Live() is not { } gizmo || cue.Piece(0).Live() is not { } beam) return;
        Vec3 way = gizmo.GizmoResult.MainVector.vec3;
        // The beam lies along its own x axis.
        beam.Placement.Angles = new Vec3(0, GizmoShapes.YawFromRight(way), 0);
    }

    static Vec3? WhereTheBeamEnds(ListedCue cue)
    {
        if (cue.Info.Owner is not { } owner || cue.Point(Trajectory) is not { } gun) return null;
        float length = Vec3.Distance(cue.Info.TargetPos, owner.EyePos.vec3);
        // The ray starts at the gun, but is as long as the way from the owner's eyes to the
        // target. If it meets nothing, there is no place to return.
        return Rays.Nearest(gun.Placement.Position, owner.AimingVector.vec3, length, LayerManager.Mask.AllBlockPhysics, out RayHit hit) ? hit.Point : null;
    }
}
