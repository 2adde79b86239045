namespace DravGame.Skill;

/// <summary>The bar of a buff that fills and drains has changed. The record is used again: nobody keeps it.</summary>
public sealed class UIEventBuffEnergy
{
    public int EnergyCurrent, EnergyMax;

    /// <summary>What the bar changes by in a second, without further events.</summary>
    public int DecayPerSecend;

    public Character Target = null!;
}
