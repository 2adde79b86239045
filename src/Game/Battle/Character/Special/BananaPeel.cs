namespace DravGame.CharacterScript;

/// <summary>Whoever steps on it slides.</summary>
public sealed class BananaPeel : Character
{
    public Character Owner { get; private set; } = null!;

    public void SetOwner(Character owner) => Owner = owner;
}
