namespace DravGame.Skill;

/// <summary>What makes one skill different from another, without the running of its cast.</summary>
public interface ISkillDesignerScript
{
    bool CanCast();
    void OnEnterAttackState();
    void OnExitAttackState();

    /// <summary>False spares somebody whom the area reaches.</summary>
    bool OnEnterAoeRange(Character target);

    /// <summary>False when the script has dealt with the frame itself.</summary>
    bool OnBeforeAttackFrame(int currentAttackFrame);

    void OnAfterAttackFrame(int currentAttackFrame);
    void OnBeforeDamageCalculation(VInt3 firePosition);
    void OnAfterDamageCalculation(VInt3 firePosition);
    VInt3 GetFirePosition();
    VInt3 GetAoeCenterPosition(VInt3 firePosition);
}
