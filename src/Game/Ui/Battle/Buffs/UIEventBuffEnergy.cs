namespace DravGame.Skill;

/// <summary>Event data: the energy of a buff that fills and drains has changed. The record is reused, so handlers must not keep it.</summary>
public sealed class UIEventBuffEnergy
{
    public int EnergyCurrent, EnergyMax;

    /// <summary>Change of the buff's energy in a second, until the next event.</summary>
    public int DecayPerSecend;

    public Character Target = null!;
}
