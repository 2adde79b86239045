namespace DravGame;

/// <summary>States of the cargo for which the camps fight: it waits in the air, falls, or lies on the ground.</summary>
public enum DotState
{
    Waiting,
    Falling,
    Falled,
}
