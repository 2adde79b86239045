namespace DravGame;

/// <summary>The place on the map that a player shows to the team.</summary>
public partial class CharacterMapMark
{
    /// <summary>Takes the next free colour of the map.</summary>
    public void RoundColor() { }

    public void Deserialize(byte[] data) { }
}
