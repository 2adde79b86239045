namespace DravGame;

public enum eItemType
{
    UnKnown,
    HpBag,
    ScoreBall,
    TalentStone,
    Rune,
    /// <summary>Score ball that a dying character drops.</summary>
    ScoreBall_DieDrop,
    /// <summary>Rune stone. A character wears one of each colour.</summary>
    Equip,
    Props,
    /// <summary>Number of types; in searches, stands for items of any type.</summary>
    MaxCount,
}
