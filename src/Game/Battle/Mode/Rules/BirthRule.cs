namespace DravGame;

/// <summary>How the positions of heroes at the start of a match are chosen.</summary>
public enum BirthRule
{
    /// <summary>Start positions by cells of the map. No longer in use: logs an error.</summary>
    ByBricks = 1,

    BySpawnPoints = 2,
    ByCamps = 3,
}

/// <summary>How the positions of revived heroes are chosen.</summary>
public enum RebirthRule
{
    ByBricksAndStrategy = 1,
    BySpawnPoints = 2,
    ByCamps = 3,
}
