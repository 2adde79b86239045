namespace DravGame;

/// <summary>The kinds of text. The table of a kind is named "String" and the kind.</summary>
public enum eStringTypeEnum
{
    Dialogue,
    UI,
    PlayerName,
    Hero,
    Skill,
    Event,
    Tips,
    Map,
    Account,
    Talent,
    Error,
    AIName,
    Item,
    BattleItem,
    Quest,
    RankMedal,
    Skin,
    Share,
    Battlechat,
    Broadcast,
    Achieve,
    FirstName,
    Hyperlink,
    Count,
}
