namespace DravGame;

/// <summary>Characters in the order in which the engine runs them, linked through themselves.</summary>
public partial class CharacterChain
{
    public Character? Head { get; set; }
    public Character? Tail { get; set; }
}
