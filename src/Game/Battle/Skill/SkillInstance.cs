namespace DravGame.Skill;

/// <summary>One cast of a skill.</summary>
public partial class SkillInstance
{
    public ISkillScript? Script { get; private set; }

    public bool IsAimming() => false;
    public bool IsAttacking() => false;
}
