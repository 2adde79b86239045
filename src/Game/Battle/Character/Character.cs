namespace DravGame;

/// <summary>Whatever lives, shoots or is shot at in a match.</summary>
public partial class Character;
