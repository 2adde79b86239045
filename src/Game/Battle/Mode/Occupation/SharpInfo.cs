namespace DravGame;

/// <summary>The shape of an area that camps fight for.</summary>
[Saved]
public sealed class SharpInfo
{
    public TriggerSharpType SharpType;
    public VFixedPoint Radius;

    /// <summary>Length, width and height of a rectangle.</summary>
    public VInt3 RectLWH;
}

public enum TriggerSharpType
{
    Circle,
    Rectangle,
}
