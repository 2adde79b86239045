namespace DravGame;

/// <summary>Turns a character to where it looks.</summary>
public partial class FaceDirectionComponent(Character owner) : CharComponent(owner, ComponentType.FaceDirection);
