using System.Collections.Generic;

namespace DravGame;

/// <summary>Crates that fall onto marked places at a time of the match.</summary>
[Saved]
public sealed class AirDropEventData
{
    public bool IsTrigger;

    /// <summary>Seconds.</summary>
    public VFixedPoint TriggerTime;

    /// <summary>Each landing place draws one of them.</summary>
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

/// <summary>What is told when something falls.</summary>
[Saved]
public sealed class AirDropTextTip
{
    public bool IsTriggerTip;
    public int TipID;
}
