namespace DravGame;

/// <summary>Kinds of texts. The table of a kind is named "String" followed by the kind.</summary>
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
