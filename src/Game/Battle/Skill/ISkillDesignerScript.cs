namespace DravGame.Skill;

/// <summary>
/// Methods by which a skill's script changes how the skill attacks and whom it hits. <see cref="ISkillScript"/> has those for the course of a cast.
/// </summary>
public interface ISkillDesignerScript
{
    bool CanCast();
    void OnEnterAttackState();
    void OnExitAttackState();

    /// <summary>Returns false to spare a character whom the skill's area reaches.</summary>
    bool OnEnterAoeRange(Character target);

    /// <summary>Returns false when the script has handled the attack frame itself.</summary>
    bool OnBeforeAttackFrame(int currentAttackFrame);

    void OnAfterAttackFrame(int currentAttackFrame);
    void OnBeforeDamageCalculation(VInt3 firePosition);
    void OnAfterDamageCalculation(VInt3 firePosition);
    VInt3 GetFirePosition();
    VInt3 GetAoeCenterPosition(VInt3 firePosition);
}
