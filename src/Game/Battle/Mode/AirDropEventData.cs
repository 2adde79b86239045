using System.Collections.Generic;

namespace DravGame;

/// <summary>Crates that fall onto marked places at a time of the match.</summary>
[Saved]
public sealed class AirDropEventData
{
    public bool IsTrigger;

    /// <summary>Match time in seconds at which the crates fall.</summary>
    public VFixedPoint TriggerTime;

    /// <summary>Possible contents of the crates. Each landing place gets one at random.</summary>
    public List<eItemID> AirDropContents = [];

    public List<AirDropArea> DropAreas = [];
    public AirDropTextTip AirDropTextTip = new();
}

[Saved]
public sealed class AirDropArea
{
    public int ID;
    public Placement? Area;
}

/// <summary>The tip for players when crates fall.</summary>
[Saved]
public sealed class AirDropTextTip
{
    public bool IsTriggerTip;
    public int TipID;
}
