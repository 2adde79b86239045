namespace DravGame.Skill;

/// <summary>Event data: the energy of a buff that fills and drains has changed. The record is reused, so handlers must not keep it.</summary>
public sealed class UIEventBuffEnergy
{
    public int EnergyCurrent, EnergyMax;

    /// <summary>Change of the energy in a second, without further events.</summary>
    public int DecayPerSecend;

    public Character Target = null!;
}
