namespace DravGame;

/// <summary>What one effect of a buff does.</summary>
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
