/*
 * Lets SkillCondition follow its running cast, which it stores in OnStateInit and clears in
 * OnStateRecycled.
 */
namespace DravGame.Skill;

/// <summary>Receives the stages of a cast.</summary>
public interface ISkillStateCallback
{
    void OnStateInit(SkillInstance skill);
    void OnStateEnterAttack(SkillInstance skill);
    void OnResourceConsumed(SkillInstance skill);
    void OnStateFinishAttack(SkillInstance skill);
    void OnStateRecycled(SkillInstance skill);
}
