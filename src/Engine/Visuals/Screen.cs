namespace Engine.Visuals;

/// <summary>The window, in pixels.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 1280;
    public static int Height { get; private set; } = 720;
    public static Vec2 Size => new(Width, Height);

    /// <summary>A window that is hidden has no size: then the last one holds.</summary>
    internal static void Take(int width, int height)
    {
        if (width <= 0 || height <= 0) return;
        Width = width;
        Height = height;
    }
}
