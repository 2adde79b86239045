namespace DravGame;

/// <summary>A choice of talents that a player has unlocked, and the buff picked; 0 while none is.</summary>
public sealed class TalentRecord
{
    /// <summary>Of the row with the choice.</summary>
    public int Id;

    public int SelectedBuffId;
}
