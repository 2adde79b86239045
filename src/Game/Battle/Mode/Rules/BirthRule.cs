namespace DravGame;

/// <summary>Where heroes enter a match.</summary>
public enum BirthRule
{
    /// <summary>No longer in use.</summary>
    ByBricks = 1,

    BySpawnPoints = 2,
    ByCamps = 3,
}

/// <summary>Where heroes come back.</summary>
public enum RebirthRule
{
    ByBricksAndStrategy = 1,
    BySpawnPoints = 2,
    ByCamps = 3,
}
