/*
 * Holds an owner, null until set; setting it starts no states or AI.
 */
namespace DravGame.CharacterScript;

/// <summary>A look-out tower.</summary>
public sealed class WatchTower : Character
{
    public Character? Owner { get; private set; }

    public void SetOwner(Character owner) => Owner = owner;
}
