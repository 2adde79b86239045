using Engine.Physics;
using static DravGame.eHangPoint;

namespace DravGame;

/// <summary>Cues for doors, gates, turrets, barrels, chests and monsters.</summary>
sealed class MapCues : CueCatalogue
{
    protected override CueLine[] Lines =>
    [
        new("Door_Open Door_Close Door_Light Jumpboard_Spring", SoundFromTarget, End(1)),
        new("DoorBreak", Attach(0, RootBottom, new(0, 1.2f, 0)), Shake(0.1f, Up, 0.15f, 7, -0.2f, everybody: true), End(2)),
        new("Portal_StartTransfer", SoundFromTarget, Always(EndWhenSilent)),
        new("Portal_EndTransfer", Always(EndWhenSilent)),
        new("TransferGate_Finish Turret_Shoot_2ndTrg01", Show(0), End(1.5f)),

        new("Barrel_Spark", Show(0, static cue => cue.Info.Owner?.Actor.Live()?.Placement.Position, static cue => cue.Info.TargetDir)),
        new("Barrel_StartBomb", End(1)),
        new("BarrelRange_01", Attach(0, Root, new(0, 0.5f, 0))),
        new("GodFire_Bomb", Show(0), End(2)),

        new("TurretOcupyRange", Show(0, static cue => cue.Info.TargetPos)),
        new("MonsterTurret_CanBeOccupied MonsterTurret_OccupyOver MonsterTurret_OccupyOver_Enemy", Show(0)),
        new("MonsterTurret_Shoot_Fire01", Attach(1, RootTrajectory), TurretRange, TriSkill, End(4)),
        new("DyTower01_Fire_Buff01", Attach(0, RootChest, new(0, 0, -0.2f))),

        new("PatrolMonster_Impact01", StrikeStraight(0), End(0.1f)),
        new("PatrolMonster_TwoGun_Fire01", TriSkill, End(0.3f)),

        new("SurMonster01_Dead SurMonster02_Dead SurTurret01_Dead SurTurret02_Dead", End(6)),
        new("SurvivalAirDropGen", End(1)),
        new("SurvivalAirDropPre", SoundFromTarget),
        new("SurvivalSlowdown", Attach(0, RootChest), Attach(1, RootBottom)),
        new("SurvivalItem_EnergyDrink_Use", TriSkill, End(8.16f)),
        new("SpiderWebBuild_Trg01", Attach(0, Root), End(3.5f)),
        new("ItemDrop_High ItemDrop_Low ItemDrop_Middle", Toss("TrailRenderGlow")),
        new("EnergyBall_Fly01", Toss("Trail")),
        new("Tutorial_Andrey_Dead Tutorial_Robot_Dead_01", Attach(0, RootChest)),
    ];

    /// <summary>Ends the cue as soon as its sound and particles have ended, since no other code ends it.</summary>
    static void EndWhenSilent(ListedCue cue)
    {
        if (cue.IsOver) cue.End();
    }

    /// <summary>Height, in units of the world, from which a mark falls from a wall to the ground.</summary>
    const float DeepestGround = 20;

    /// <summary>Marks the ground where the shot will land, or below the place where it hits a wall.</summary>
    static readonly CueStep TurretRange = new((cue, time) =>
    {
        if (cue.Info.Result is not { } result) MDebug.LogError("result == null");
        else if (result.TrajectoryPointCount > 0)
        {
            cue.TintRange(0, "eff_Range", new Colour(150 / 255f, 210 / 255f, 250 / 255f));
            Vec3 end = result.TrajectoryPoints[result.TrajectoryPointCount - 1].vec3 + (result.HitPhysicsCollider?.Normal ?? Vec3.Zero) * 0.1f;
            if (Rays.Below(end, DeepestGround, LayerManager.Mask.AllBlockPhysics, out RayHit ground)) end = ground.Point;
            cue.Func.Show(time, cue.Piece(0), end, cue.Info.TargetDir);
        }
    }, new CuePiece(0, PieceLook.Area, "eff_Range"));
}
