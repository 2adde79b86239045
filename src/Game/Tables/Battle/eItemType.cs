namespace DravGame;

public enum eItemType
{
    UnKnown,
    HpBag,
    ScoreBall,
    TalentStone,
    Rune,
    /// <summary>Scattered by a dying character.</summary>
    ScoreBall_DieDrop,
    /// <summary>A rune stone, worn by colour.</summary>
    Equip,
    Props,
    /// <summary>Stands for any kind in searches.</summary>
    MaxCount,
}
