namespace DravGame;

/// <summary>How an effect changes a value: by an amount, or by a percentage.</summary>
public enum EffectModifyFormula
{
    None,
    Delta,
    Percent,
}
