namespace DravGame;

/// <summary>A choice of talents that a player has unlocked.</summary>
public sealed class TalentRecord
{
    /// <summary>Id of the table row that offers the choice.</summary>
    public int Id;

    /// <summary>The buff that the player has picked; 0 while none is picked.</summary>
    public int SelectedBuffId;
}
