using DravGame.Skill;

namespace DravGame;

/// <summary>Aim calculator for skills that take effect at a place: that of the locked target, else where the stick points.</summary>
public sealed class HorizontalPositionCalculator : TrajectoryCalculator
{
    protected override void Calculate(Character owner, SkillCondition cond, VInt3 joystickVector, int inputType, bool isLockHeadShot,
        Result result, EUseType useType)
    {
        result.MainVector = WayToTarget(owner, joystickVector, result);
        result.ValidOperation = true;
    }
}
