namespace DravGame;

/// <summary>Plays a character's movements.</summary>
public partial class AnimationComponent(Character owner) : CharComponent(owner, ComponentType.Animation);
