namespace Engine.Basics;

/// <summary>A rectangle by its lower corner and its size.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float MaxX => X + Width;
    public float MaxY => Y + Height;
}
