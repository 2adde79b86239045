namespace DravGame;

/// <summary>One of the up to three attribute effects of a buff.</summary>
/// <param name="ArgStr">The attribute or group to change.</param>
/// <param name="ArgInt">A slot or a skill, when it is a skill that changes.</param>
/// <param name="GrowthAttribute">Attribute that scales the factor, empty for none.</param>
/// <param name="GrowthRatio">Percent for each point of it.</param>
public sealed record TableSkillBuffEffect(
    BuffActionType Type,
    string ArgStr,
    int ArgInt,
    EffectModifyFormula Formula,
    VFixedPoint Factor,
    string GrowthAttribute,
    VFixedPoint GrowthRatio,
    bool IsEveryLevel);
