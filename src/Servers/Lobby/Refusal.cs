namespace DravGame;

/// <summary>Reason why the game server refuses a request. The values are ids in the table of errors, whose texts the client shows.</summary>
enum Refusal
{
    /// <summary>The client then offers to buy tickets.</summary>
    TooFewTickets = 105,

    NoSuchPlayer = 301,
    FriendsFull = 302,
    NoSuchCode = 311,
    TeamFull = 312,
    Busy = 313,
    FriendIsBusy = 314,
    OnlyTheLeader = 315,
    MapTooSmall = 316,
    SomebodyIsAway = 317,
    TeamIsGone = 318,
    TeamIsPlaying = 319,
    SentOutOfTheTeam = 320,
    NobodySeated = 321,
    NoPlaceLeft = 322,
    RoomIsPlaying = 323,
    MatchFound = 324,
    TooManyCodes = 325,
    NobodyToPlayAgainst = 326,
    RoomIsClosed = 327,
    MatchesDiffer = 328,
    TooManyMessages = 331,
    NothingToTake = 341,
    NoExchange = 342,
    NotSold = 343,
    TooLittleGold = 344,
    NoSuchRecruiter = 346,
    AlreadyRecruited = 347,
    NotYours = 351,
    NotSaved = 361,
}
