namespace DravGame;

/// <summary>An attribute effect of a buff. A buff has up to three.</summary>
/// <param name="ArgStr">Name of the attribute or attribute group to change.</param>
/// <param name="ArgInt">The slot or skill whose attribute changes; unused for attributes of the character.</param>
/// <param name="GrowthAttribute">Character attribute that scales the factor of the effect; empty for none.</param>
/// <param name="GrowthRatio">Percentage that each point of the growth attribute adds.</param>
public sealed record TableSkillBuffEffect(
    BuffActionType Type,
    string ArgStr,
    int ArgInt,
    EffectModifyFormula Formula,
    VFixedPoint Factor,
    string GrowthAttribute,
    VFixedPoint GrowthRatio,
    bool IsEveryLevel);
