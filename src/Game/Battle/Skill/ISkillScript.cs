namespace DravGame.Skill;

/// <summary>What one skill does at each moment of its cast.</summary>
public partial interface ISkillScript
{
    /// <summary>How far the skill is charged, 0 to 1.</summary>
    VFixedPoint AimTimeRatio { get; }
}
