namespace DravGame;

/// <summary>One rule of a mode, such as what a kill is worth.</summary>
public interface IGameLogic : IBattleSystem;
