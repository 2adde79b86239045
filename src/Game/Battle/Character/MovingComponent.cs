namespace DravGame;

/// <summary>Walks, falls and is pushed.</summary>
public partial class MovingComponent(Character owner) : CharComponent(owner, ComponentType.Movement);
