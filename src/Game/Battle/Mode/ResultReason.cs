namespace DravGame;

/// <summary>What decided a match. The values are the ids of the texts that explain it.</summary>
public enum ResultReason
{
    None,

    // Reasons why a player's survival match has ended.
    TakenOut = 5250,
    OutsideCircle = 5251,
    GoldFire = 5252,
    StayedInHall = 5253,
    NotHelpedUp = 5254,
    LastStanding = 5255,
    TeamDown = 5256,

    PointHeld = 10401,
    MoreControl = 10402,
    MoreKills = 10403,
    FirstKill = 10404,
    EnoughCargo = 10405,
    MoreCargo = 10406,
    EnoughKills = 10407,
    Lead = 10408,
    EnoughLandings = 10409,
    MostGrown = 10410,
    FirstThere = 10411,
}
