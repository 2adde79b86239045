namespace DravGame;

/// <summary>Steps the scene's physics in logic time while the match runs.</summary>
public sealed partial class ManualPhysicsUpdate : BattleSystemBase;
