using System;

namespace DravGame;

/// <summary>Activities during which a hero cannot walk freely, and mostly not cast either. They can overlap.</summary>
[Flags]
public enum Activity
{
    None = 0,
    PickingItem = 1,
    HelpingUp = 2,
    Planted = 4,
    Pulled = 8,
}
