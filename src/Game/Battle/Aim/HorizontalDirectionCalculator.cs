using DravGame.Skill;

namespace DravGame;

/// <summary>Aim calculator for skills that start at the character: only their direction counts.</summary>
public sealed class HorizontalDirectionCalculator : TrajectoryCalculator
{
    protected override void Calculate(Character owner, SkillCondition cond, VInt3 joystickVector, int inputType, bool isLockHeadShot,
        Result result, EUseType useType)
    {
        VInt3 aim = WayToTarget(owner, joystickVector, result), direction = aim.Normalize();
        VFixedPoint reach = FMath.Clamp(aim.magnitude, VFixedPoint.Zero, cond.Info.AimMaxLimit);
        result.MainVector = direction;
        result.HitPhysicsCollider = null;
        result.GroundArrowPosition = owner.Position + direction * reach;
        if (useType == EUseType.UI) result.GroundArrowOffsetUI = direction;
        result.AimedPosition = result.GroundArrowPosition.AddV3Y(FrontSightHeight);
        result.ValidOperation = true;
        if (cond.Define.ImpactCMT > 0) CalcBulletHitPosition(owner, cond, result.AimedPosition - owner.EyePos, owner.EyePos, result);
    }
}
