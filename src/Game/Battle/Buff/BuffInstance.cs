namespace DravGame.Skill;

/// <summary>A buff on a character.</summary>
public partial class BuffInstance;
