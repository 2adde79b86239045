namespace DravGame;

/// <summary>What may be put on a cell of the floor.</summary>
public enum FloorBlockState
{
    USABLE = 0,

    /// <summary>Only items that a dead character scatters may land on the cell.</summary>
    EXPLOSIBLE = 1,

    UNUSABLE = 2,

    /// <summary>The map's record gives the cell no valid state.</summary>
    COUNT = 1000,
}
