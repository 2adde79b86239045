namespace DravGame;

/// <summary>What a character is made of: its rows, and its attributes with all that changes them.</summary>
public partial class CharacterInfo : CharacterAttributeBase
{
    public TableCharacter Define { get; set; } = null!;

    /// <summary>The place that the player showed to the team on the map, once there was one.</summary>
    public CharacterMapMark? MapMark { get; set; }

    public VFixedPoint BodyRadius => Define.BodyRadius;
    public VFixedPoint BodyHeight => Define.Height;
}
