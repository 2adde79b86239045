namespace DravGame.Skill;

/// <summary>What a skill is made of for one character: its rows, and its attributes with all that changes them.</summary>
public partial class SkillInfo : SkillAttributeBase
{
    public TableSkill Define { get; private set; } = null!;
}
