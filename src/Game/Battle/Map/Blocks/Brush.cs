namespace DravGame;

/// <summary>Settings of the map tools for painting the floor.</summary>
[Saved]
public sealed class Brush
{
    public Colour usableColor = new(0, 1, 0), explosibleColor = new(1, 1, 0);
    public int brushSize = 1;
    public float mapAlpha = 0.8f;
}
