using DravGame.Skill;

namespace DravGame;

/// <summary>For skills that a press casts: at whom the assistance has locked on, else ahead.</summary>
public sealed class PressDownCalculator : TrajectoryCalculator
{
    protected override void Calculate(Character owner, SkillCondition cond, VInt3 joystickVector, int inputType, bool isLockHeadShot,
        Result result, EUseType useType)
    {
        result.MainVector = WayToTarget(owner, owner.FaceDirection, result);
        result.ValidOperation = true;
    }
}
