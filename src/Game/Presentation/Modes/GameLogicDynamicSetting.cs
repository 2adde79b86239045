namespace DravGame;

/// <summary>Offers lighter graphics where the match does not run smoothly.</summary>
public sealed class GameLogicDynamicSetting : GameLogicBase;
