namespace DravGame;

/// <summary>The experience and level that a character gains in a match.</summary>
public partial class PropertyComponent(Character owner) : CharComponent(owner, ComponentType.Property);
