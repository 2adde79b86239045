namespace DravGame.Skill;

/// <summary>Event data: a buff has changed a skill of the player. The record is reused, so handlers must not keep it.</summary>
public sealed class UIEventModSkill
{
    public int SkillID;
    public SkillPropertyType Type;
    public VFixedPoint CurrentValue;
}
