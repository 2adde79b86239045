namespace DravGame;

/// <summary>How the positions of heroes at the start of a match are chosen.</summary>
public enum BirthRule
{
    /// <summary>This way of choosing positions is no longer in use.</summary>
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
