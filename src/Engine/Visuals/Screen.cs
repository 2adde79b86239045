namespace Engine.Visuals;

/// <summary>Size of the window in pixels.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 1280;
    public static int Height { get; private set; } = 720;
    public static Vec2 Size => new(Width, Height);

    /// <summary>Takes the size of the window. A hidden window has none, so the last size stays.</summary>
    internal static void Take(int width, int height)
    {
        if (width <= 0 || height <= 0) return;
        Width = width;
        Height = height;
    }
}
