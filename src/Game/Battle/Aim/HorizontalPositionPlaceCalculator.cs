using DravGame.Skill;
using Engine.Physics;

namespace DravGame;

/// <summary>Aim calculator for objects that a skill sets up: the way to their place must be free, and the ground there fairly level.</summary>
public sealed class HorizontalPositionPlaceCalculator : TrajectoryCalculator
{
    /// <summary>Cosine of the steepest slope on which an object can be set up.</summary>
    static readonly VFixedPoint steepest = VFixedPoint.Create(0.86f);

    protected override void Calculate(Character owner, SkillCondition cond, VInt3 joystickVector, int inputType, bool isLockHeadShot,
        Result result, EUseType useType)
    {
        result.MainVector = WayToTarget(owner, joystickVector, result);
        // The place at which the stick points is checked, even when the aim has locked on a target.
        result.ValidOperation = Allows(owner, joystickVector);
    }

    public override bool Allows(Character owner, VInt3 joystickVector) => IsGoodPlace(owner.Position.AddV3Y(VFixedPoint.One), joystickVector);

    static bool IsGoodPlace(VInt3 from, VInt3 way) =>
        !Rays.Nearest(from.vec3, way.vec3, way.magnitude.ToFloat, LayerManager.Mask.AllBlockPhysics, out _)
        && Rays.Below((from + way).vec3, float.PositiveInfinity, LayerManager.Mask.AllButAreas, out RayHit ground)
        && VFixedPoint.Create(ground.Normal.Y) > steepest;
}
