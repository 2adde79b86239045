using DravGame.Skill;
using Engine.Physics;

namespace DravGame;

/// <summary>
/// Aim calculator for leaps. The character lands on the topmost surface at the aimed place, but below a glass roof unless it leaps from glass. Where it cannot
/// land (on metal, without ground, outside the map), it moves straight ahead instead, up to the first wall.
/// </summary>
public sealed class BlinkCalculator : TrajectoryCalculator
{
    const string Glass = "WallTags_GLASS", Metal = "WallTags_METAL";

    /// <summary>Decimal digits kept of floats from the scene when they enter the simulation.</summary>
    const int Digits = 4;

    /// <summary>Distance, in units of the world, that a leap keeps from the ground and from walls.</summary>
    static readonly VFixedPoint gap = VFixedPoint.Create(0.1f);

    protected override void Calculate(Character owner, SkillCondition cond, VInt3 joystickVector, int inputType, bool isLockHeadShot,
        Result result, EUseType useType)
    {
        VInt3 aim = WayToTarget(owner, joystickVector, result), direction = aim.Normalize();
        VFixedPoint shortest = FMath.Clamp(cond.Define.AimMinLimit, VFixedPoint.Zero, VFixedPoint.One);
        VFixedPoint ratio = FMath.Clamp((aim.magnitude - shortest) / (cond.Define.AimMaxLimit - shortest), VFixedPoint.Zero, VFixedPoint.One);
        VFixedPoint distance = cond.Info.MaxRange * ratio;
        VInt3 landing = Surface(owner.Position, owner.Position + direction * distance) ?? StraightOn(owner.Position, direction, distance);
        result.MainVector = landing - owner.Position;
        result.AimedPosition = landing;
        result.ValidOperation = true;
    }

    /// <summary>
    /// Returns the point on the ground where a leap lands; null for a place on metal, without ground, or outside the map, from where no character could return.
    /// </summary>
    static VInt3? Surface(VInt3 from, VInt3 target)
    {
        if (MapDataHolder.Instance.Live() is not null && !BlockSmarter.IsInMapRange(target)) return null;
        if (!Below(target.AddV3Y(VFixedPoint.Create(25)).vec3, 30, out RayHit ground) || ground.Collider.Object.Tag == Metal) return null;
        bool isOnGlass = Below(from.AddV3Y(VFixedPoint.One).vec3, 2, out RayHit own) && own.Collider.Object.Tag == Glass;
        if (!isOnGlass && ground.Collider.Object.Tag == Glass && Below(ground.Point - Vec3.Up * 1.5f, 10, out RayHit floor)) ground = floor;
        return new VInt3(ground.Point, Digits).AddV3Y(gap);
    }

    static VInt3 StraightOn(VInt3 from, VInt3 direction, VFixedPoint distance)
    {
        VInt3 start = from.AddV3Y(gap);
        // A wall right behind the aimed place counts, too: a rounding error could carry the character into it, and out of the map on the other side.
        if (!Rays.Nearest(start.vec3, direction.vec3, (distance + gap).ToFloat, LayerManager.Mask.AllBlockBlink, out RayHit wall))
            return from + direction * distance;
        VFixedPoint free = VFixedPoint.Create(DecimalPlaces.Round(wall.Distance, Digits)) - gap;
        return start + direction * FMath.Max(free, VFixedPoint.Zero);
    }

    static bool Below(Vec3 point, float depth, out RayHit hit) =>
        Rays.Below(point, depth, LayerManager.Mask.AllBlockBlink, out hit);
}
