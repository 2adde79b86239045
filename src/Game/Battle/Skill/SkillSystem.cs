namespace DravGame.Skill;

/// <summary>All casts and projectiles of a match.</summary>
public partial class SkillSystem : BattleSystemBase;
