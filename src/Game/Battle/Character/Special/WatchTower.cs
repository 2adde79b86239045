namespace DravGame.CharacterScript;

public sealed class WatchTower : Character
{
    public Character? Owner { get; private set; }

    public void SetOwner(Character owner) => Owner = owner;
}
