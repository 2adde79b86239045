namespace DravGame.Skill;

/// <summary>All buffs of a match.</summary>
public partial class BuffMgr : BattleSystemBase;
