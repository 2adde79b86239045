namespace DravGame;

/// <summary>The body that players see.</summary>
public partial class CharacterActor : PoolCtrl;
