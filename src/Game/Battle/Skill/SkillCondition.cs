namespace DravGame.Skill;

/// <summary>One skill of a character: whether it may be cast, and its running cast.</summary>
public partial class SkillCondition
{
    public SkillInfo Info { get; private set; } = null!;

    public void Abort() { }
}
