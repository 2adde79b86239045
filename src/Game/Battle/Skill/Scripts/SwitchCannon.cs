namespace DravGame.Skill.SkillScript;

/// <summary>Exchanges the caster's gun for a cannon, or the cannon for the gun.</summary>
public sealed class SwitchCannon : SkillScriptBase
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        ToggleStance(14021);
        return false;
    }
}
