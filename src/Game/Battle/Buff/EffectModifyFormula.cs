namespace DravGame;

/// <summary>How a buff effect changes a value: by an amount, or by a percentage.</summary>
public enum EffectModifyFormula
{
    None,
    Delta,
    Percent,
}
