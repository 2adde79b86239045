using DravGame.Skill;

namespace DravGame;

/// <summary>Aim calculator for skills that are cast by pressing their button: at the locked target, else in the direction that the character faces.</summary>
public sealed class PressDownCalculator : TrajectoryCalculator
{
    protected override void Calculate(Character owner, SkillCondition cond, VInt3 joystickVector, int inputType, bool isLockHeadShot,
        Result result, EUseType useType)
    {
        result.MainVector = WayToTarget(owner, owner.FaceDirection, result);
        result.ValidOperation = true;
    }
}
