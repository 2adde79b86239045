using Engine.Visuals;

namespace DravGame;

/// <summary>A switch of the map: whoever has held it for a while may fire it.</summary>
public sealed class PlayerControllableArea : BaseArea
{
    public bool HasActiveButton { get; private set; }
    public Sprite? ActiveIcon;

    /// <summary>Where the line to its button ends; the area itself without one.</summary>
    public Placement? LinePostion;

    public bool OnStartOccupy(Character player) => false;
    public void OnEndOccupy(Character player) { }
    public bool OnActiveTrigger(Character triggetPlayer) => false;

    public override AreaType GetAreaType() => AreaType.Trigger;
}
