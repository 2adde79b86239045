namespace DravGame;

/// <summary>Tells whether a character has been left in peace for a while.</summary>
public partial class OutOfBattleCheckComponent(Character owner) : CharComponent(owner, ComponentType.OutOfBattleCheck);
