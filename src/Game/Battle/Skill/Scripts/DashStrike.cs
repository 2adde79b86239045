namespace DravGame.Skill.SkillScript;

/// <summary>Rushes ahead on the first attack frame, unless in the air, and strikes on the second, around the place where its caster was on the first.</summary>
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
