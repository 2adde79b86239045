namespace DravGame;

/// <summary>Something that befalls a character for a time.</summary>
public partial class CharacterState;
