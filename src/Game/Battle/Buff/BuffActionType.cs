namespace DravGame;

/// <summary>Type of a buff's effect.</summary>
public enum BuffActionType
{
    None,
    DOT,
    SlotMod,
    SkillMod,
    CharMod,
    Shield,
    Purify,
    EXP,
    Energy,
    EXP_Salary,
}
