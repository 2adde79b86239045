using DravGame.Physics;
using DravGame.Skill;
using Engine.Physics;

namespace DravGame;

/// <summary>Aim calculator for throws: computes their initial velocity and their trajectory.</summary>
public sealed partial class ParabolaCalculator : TrajectoryCalculator
{
    /// <summary>Height, in units of the world, below which a projectile has left the map.</summary>
    static readonly VFixedPoint lowest = VFixedPoint.Create(-10);

    static readonly RayHit[] hits = new RayHit[16];

    VFixedPoint skillMinRange, skillMaxRange;

    protected override void Calculate(Character owner, SkillCondition cond, VInt3 joystickVector, int inputType, bool isLockHeadShot,
        Result result, EUseType useType)
    {
        VInt3 aim = Aim(owner, cond, joystickVector, result);
        VInt3 throwPos = useType == EUseType.UI ? PreviewThrowPos(owner, cond.TargetSelection!, aim) : owner.ThrowPos;
        if (cond.TargetSelection!.HeightAssist && result.HeightReferenceTarget is { } target)
            aim = aim.SetV3Y(GetJoystickVectorYByHeightReference(aim, owner.Position, target.Chara.Position));

        // Distance in front of the thrower, in units of the world, at which the projectile starts.
        VFixedPoint ahead = cond.TargetSelection.InitialPosZ;
        skillMinRange = cond.Info.MinRange - ahead;
        skillMaxRange = cond.Info.MaxRange - ahead;
        result.MainVector = CalcInitVelocity(aim, cond);
        result.HitPhysicsCollider = CalcParabolaTrajectory(owner, cond, result.MainVector, throwPos, result.TrajectoryPoints,
            out result.TrajectoryPointCount);
        result.ValidOperation = true;
    }

    static VInt3 Aim(Character owner, SkillCondition cond, VInt3 joystickVector, Result result)
    {
        if (result.LockedChar is { } locked) return SmartCast.CalculateDisplacementByTarget(owner, locked.Position, cond);
        VFixedPoint longest = cond.Info.AimMaxLimit;
        return joystickVector.sqrMagnitude < longest * longest ? joystickVector : joystickVector.Normalize() * longest;
    }

    /// <summary>Returns the start of a throw's preview. The character turns before it throws, so the preview assumes that it has turned.</summary>
    static VInt3 PreviewThrowPos(Character owner, TableSkillTargetSelect row, VInt3 aim)
    {
        VInt3 flat = aim.SetV3Y(VFixedPoint.Zero);
        if (flat == VInt3.zero) return owner.ThrowPos;
        VInt3 forward = flat.Normalize(), right = new(forward.z, VFixedPoint.Zero, -forward.x);
        return (owner.Position + right * row.InitialPosX + forward * row.InitialPosZ).AddV3Y(row.InitialPosY);
    }

    /// <summary>Returns the vertical part of the aim, so that it rises as steeply as the line from the thrower to the target.</summary>
    static VFixedPoint GetJoystickVectorYByHeightReference(VInt3 joystickVector, VInt3 sourcePos, VInt3 targetPos)
    {
        VInt3 way = targetPos - sourcePos;
        VFixedPoint across = way.SetV3Y(VFixedPoint.Zero).magnitude;
        return across > VFixedPoint.Zero ? way.y / across * joystickVector.magnitude : VFixedPoint.Zero;
    }

    /// <summary>
    /// Computes a trajectory frame by frame, as the projectile will fly, until it hits something or the array is full. Returns the hit, or null. A thrower who
    /// leans on a wall hits that wall, even if the throw starts beyond it.
    /// </summary>
    static RayHit? CalcParabolaTrajectory(Character owner, SkillCondition cond, VInt3 initVelocity, VInt3 throwPos,
        VInt3[] trajectoryPoints, out int count)
    {
        VFixedPoint dt = owner.Engine.Dt;
        VInt3 position = throwPos, velocity = initVelocity, fall = VInt3.up * -BattleUtilities.GetProjectileGravity(cond) * dt;
        VInt3 body = owner.Position.SetV3Y(throwPos.y);
        if (FindObstacle(owner, cond, body, throwPos - body) is { } wall)
        {
            (trajectoryPoints[0], trajectoryPoints[1], count) = (body, new VInt3(wall.Point), 2);
            return wall;
        }
        float timeLeft = cond.Info.Projectile is { } row && row.LifeTime > VFixedPoint.Zero ? row.LifeTime.ToFloat : float.MaxValue;
        for (count = 0; ;)
        {
            trajectoryPoints[count++] = position;
            if (count == trajectoryPoints.Length) return null;
            velocity += fall;
            VInt3 step = velocity * dt;
            if (FindObstacle(owner, cond, position, step) is { } hit)
            {
                trajectoryPoints[count++] = new VInt3(hit.Point);
                return hit;
            }
            position += step;
            timeLeft -= dt.ToFloat;
            if (position.y < lowest || timeLeft <= 0) return null;
        }
    }

    /// <summary>
    /// Returns the nearest hit with something that stops the projectile on a part of its way; null for none. Looks a little beyond the end, since lengths are
    /// rounded down: the next part could begin inside the ground and would not meet it.
    /// </summary>
    static RayHit? FindObstacle(Character owner, SkillCondition cond, VInt3 from, VInt3 step)
    {
        int count = Rays.All(from.vec3, step.vec3, (step.magnitude + Character.Epsilon).ToFloat, LayerManager.Mask.AllBlockPhysics, hits);
        RayHit? nearest = null;
        for (int i = 0; i < count; i++)
        {
            if (!(hits[i].Distance >= nearest?.Distance) && Stops(owner, cond, hits[i].Collider)) nearest = hits[i];
        }
        return nearest;
    }

    /// <summary>True for what stops a projectile: scenery, and characters whom the skill can hit.</summary>
    static bool Stops(Character owner, SkillCondition cond, Collider collider) =>
        collider.Object.Get<IPhysicsEntity>() is not { } body
        || body.Owner is { Alive: true } victim && cond.CheckAffectType(owner, victim);
}
