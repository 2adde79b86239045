namespace DravGame;

public enum MiscValueType
{
    LastChosenHeroId = 1,
    SignCount = 2,
    SignAvailable = 3,
    Recruited = 4,
    RemainPlayerExpWeek = 10,
    RemainPlayerGoldWeek = 11,
    FirstClickIO = 101,
    FirstClickTeam = 102,
    FirstClickSurival = 103,
    LiveAudienceCount = 10000,
}
