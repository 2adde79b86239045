namespace DravGame;

/// <summary>Sounds that depend on how the match stands.</summary>
public sealed class GameLogicAudio : GameLogicBase;
