namespace DravGame.Skill;

/// <summary>What is seen and heard of a skill.</summary>
public partial class SkillEffect
{
    public void ReleaseAll() { }
}
