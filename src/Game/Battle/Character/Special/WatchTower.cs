namespace DravGame.CharacterScript;

/// <summary>Flies where the map sends it.</summary>
public sealed class WatchTower : Character
{
    public Character? Owner { get; private set; }

    public void SetOwner(Character owner) => Owner = owner;

    public override void InitComponents()
    {
        base.InitComponents();
        if (MoveComp is FloatMovingComponent flight) flight.IsFollowState = false;
    }
}
