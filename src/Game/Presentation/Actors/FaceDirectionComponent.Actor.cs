using System;
using Pellmar;

namespace DravGame;

// Turns the model in the direction of the simulated character.
public partial class FaceDirectionComponent
{
    const float MoveRotateSpeedMin = 50, MoveRotateSpeedMax = 3;

    /// <summary>Speed at which the body turns to the walking direction, in radians a second.</summary>
    const float MoveRotateActorSpeed = 12;

    /// <summary>Speed at which the aim turns, in radians a second.</summary>
    const float aimRotateSpeed = 100 * MathF.PI;

    Vec3 curMoveDir, curMoveActorDir, curSkillAimDir;

    /// <summary>Smoothed walking direction. The model's own direction if there is none.</summary>
    public Vec3 CurMoveDir => OrActorForward(curMoveDir);

    public Vec3 CurMoveActorDir => OrActorForward(curMoveActorDir);

    public override void AffectActor(CharacterActor actor, float dt)
    {
        FollowWalk(dt);
        Vec3 move = Owner.MoveComp.MoveDir.vec3, aim = Owner.SkillComp.SkillAimDir.vec3;
        curMoveActorDir = Vec3.RotateTowards(CurMoveActorDir, move, MoveRotateActorSpeed * dt, 1);
        curSkillAimDir = Vec3.RotateTowards(curSkillAimDir, aim, aimRotateSpeed * dt, 1);

        Owner.AnimComp.FaceDirCompAffect(curSkillAimDir, curMoveActorDir, out Vec3 forward);
        if (MathUtils.CheckDirValidYZero(forward) && Owner.AnimComp.AnimCtrl.Live()?.IsCtrlActive() == true)
            actor.Placement.Forward = forward with { Y = 0 };
    }

    /// <summary>Turns the smoothed walking direction, in which the model moves, to the real one.</summary>
    protected void FollowWalk(float dt)
    {
        Vec3 move = Owner.MoveComp.MoveDir.vec3;
        curMoveDir = Vec3.RotateTowards(CurMoveDir, move, CalMoveRotateSpeed(Vec3.Dot(curMoveDir, move)) * dt, 1);
    }

    /// <summary>
    /// Returns how fast the smoothed walking direction turns to the real one, in radians a second. <paramref name="cos"/> is the cosine of the angle between
    /// them.
    /// </summary>
    static float CalMoveRotateSpeed(float cos) => (MoveRotateSpeedMin + (cos + 1) * MoveRotateSpeedMax * 0.5f) * MathF.PI;

    Vec3 OrActorForward(Vec3 direction) =>
        direction == Vec3.Zero && Owner.Actor.Live() is { } actor ? actor.Placement.Forward : direction;
}

public abstract partial class TurningFaceDirectionComponent
{
    /// <summary>Direction in which the model looks. It turns evenly, where the simulated monster turns by up to 24 degrees once a logic frame.</summary>
    Vec3 shownFaceDir;

    protected Vec3 Look(float dt)
    {
        FollowWalk(dt);
        Vec3 face = currentFaceDir.vec3;
        float speed = Owner.RotateSpeed.ToFloat;
        // A monster that is more than two logic frames ahead of its model was turned at once.
        bool isNear = Vec3.Dot(shownFaceDir, face) >= MathF.Cos(MathF.Min(2 * speed * Owner.Engine.Dt.ToFloat, 1));
        return shownFaceDir = isNear ? Vec3.RotateTowards(shownFaceDir, face, speed * dt, 1) : face;
    }
}

public sealed partial class PatrolFaceDirectionComponent
{
    public override void AffectActor(CharacterActor actor, float dt)
    {
        // A monster that attacks an enemy on higher ground stays on its feet.
        if (Look(dt) is var look && MathUtils.CheckDirValidYZero(look)) actor.Placement.Forward = look with { Y = 0 };
    }
}

/// <summary>Turns only the upper part of a turret, since its foot stands still.</summary>
public sealed partial class TurretFaceDirectionComponent
{
    public override void AffectActor(CharacterActor actor, float dt) => Owner.AnimComp.FaceDirCompAffect(Look(dt), Vec3.Zero, out _);
}
