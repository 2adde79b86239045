namespace DravGame;

/// <summary>The skills that a character has, by slot.</summary>
public partial class SkillComponent(Character owner) : CharComponent(owner, CharComponent.ComponentType.Skill)
{
    public void StopAllSkills() { }

    /// <summary>Takes the talent that was chosen for a level.</summary>
    public void FireLevelTalent(int level, int buffID) { }
}
