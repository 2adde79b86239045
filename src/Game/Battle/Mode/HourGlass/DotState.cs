namespace DravGame;

/// <summary>States of the cargo.</summary>
public enum DotState
{
    Waiting,
    Falling,
    Falled,
}
