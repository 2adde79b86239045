namespace DravGame.CharacterScript;

/// <summary>The unit that carries whoever looks out over the map.</summary>
public sealed class WatchTower : Character
{
    public Character? Owner { get; private set; }

    public void SetOwner(Character owner) => Owner = owner;
}
