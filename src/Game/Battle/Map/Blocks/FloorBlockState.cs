namespace DravGame;

/// <summary>What may be put on a cell of the floor.</summary>
public enum FloorBlockState
{
    USABLE = 0,

    /// <summary>The cell takes only items that an explosion scatters.</summary>
    EXPLOSIBLE = 1,

    UNUSABLE = 2,

    /// <summary>The map's record gives the cell no valid state.</summary>
    COUNT = 1000,
}
