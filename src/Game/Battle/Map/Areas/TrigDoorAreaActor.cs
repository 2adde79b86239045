using System.Collections.Generic;
using Engine.Physics;

namespace DravGame;

/// <summary>The door of a <see cref="TrigDoorArea"/>: its movement, and the colliders that block the way while it is closed.</summary>
public sealed partial class TrigDoorAreaActor : SceneComponent
{
    /// <summary>Colliders that block the way, each on an object of its own.</summary>
    public List<Collider> Collides = [];

    public void OpenDoor()
    {
        Block(false);
        this.CallSafely(static door => door.Swing(isOpen: true));
    }

    public void CloseDoor()
    {
        Block(true);
        this.CallSafely(static door => door.Swing(isOpen: false));
    }

    void Block(bool isClosed)
    {
        for (int i = 0; i < Collides.Count; i++)
        {
            if (Collides[i].Live() is { } collider) collider.Object.Active = isClosed;
        }
    }
}
