namespace DravGame.Skill;

/// <summary>A buff has changed a skill of the player. The record is used again: nobody keeps it.</summary>
public sealed class UIEventModSkill
{
    public int SkillID;
    public SkillPropertyType Type;
    public VFixedPoint CurrentValue;
}
