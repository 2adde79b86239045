namespace DravGame;

/// <summary>What the cargo does.</summary>
public enum DotState
{
    Waiting,
    Falling,
    Falled,
}
