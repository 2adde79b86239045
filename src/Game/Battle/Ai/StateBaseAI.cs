namespace DravGame;

/// <summary>Plays a character that acts on its own, one state at a time.</summary>
public abstract partial class StateBaseAI;
