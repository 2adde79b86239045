namespace DravGame.Skill.SkillScript;

/// <summary>Rushes ahead on the first attack frame, and strikes on the second, around the place of the first. In the air there is no rush.</summary>
public abstract class DashStrike : SkillScriptBase
{
    VInt3 casterFirePosition;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (currentAttackFrame == 0)
        {
            casterFirePosition = GetFirePosition();
            if (Caster.IsOnGround) Rush();
        }
        return currentAttackFrame == 1;
    }

    public override VInt3 GetAoeCenterPosition(VInt3 firePosition) => base.GetAoeCenterPosition(casterFirePosition);

    protected abstract void Rush();
}
