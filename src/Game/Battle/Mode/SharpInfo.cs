namespace DravGame;

/// <summary>Shape of an area for which camps fight.</summary>
[Saved]
public sealed class SharpInfo
{
    public TriggerSharpType SharpType;
    public VFixedPoint Radius;

    /// <summary>Length, width and height of a rectangular area, in units.</summary>
    public VInt3 RectLWH;

    /// <param name="turn">Object whose rotation gives a rectangular area its direction. Its position does not count.</param>
    public bool Holds(VInt3 place, VInt3 centre, Placement turn)
    {
        if (SharpType == TriggerSharpType.Circle)
            return (place - centre).SetV3Y(VFixedPoint.Zero).sqrMagnitude <= Radius * Radius;
        VInt3 forward = new(turn.Forward);
        return BattleUtilities.InRect(place, VFixedPoint.Zero, centre - forward * (RectLWH.x / 2), forward, new VInt3(turn.Up),
            RectLWH.x, RectLWH.y / 2, RectLWH.z / 2);
    }
}

public enum TriggerSharpType
{
    Circle,
    Rectangle,
}
