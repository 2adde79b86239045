namespace DravGame;

/// <summary>An offer of talents that a player has unlocked, and the talent that the player has picked from it.</summary>
public sealed class TalentRecord
{
    /// <summary>Id of the table row that offers the choice of talents.</summary>
    public int Id;

    /// <summary>The buff of the talent that the player has picked; 0 while none is picked.</summary>
    public int SelectedBuffId;
}
