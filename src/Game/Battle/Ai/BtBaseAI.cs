namespace DravGame;

/// <summary>A computer player that thinks by a behaviour tree.</summary>
public abstract partial class BtBaseAI;
