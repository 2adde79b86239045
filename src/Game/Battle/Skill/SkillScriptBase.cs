namespace DravGame.Skill;

/// <summary>What a skill does when its row names no script of its own, and the base of all that do.</summary>
public partial class SkillScriptBase;
