namespace DravGame;

/// <summary>How the value of an effect meets the value it changes.</summary>
public enum EffectModifyFormula
{
    None,
    Delta,
    Percent,
}
