using System;

namespace Engine.Visuals;

/// <summary>The window, in pixels.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 1280;
    public static int Height { get; private set; } = 720;
    public static Vec2 Size => new(Width, Height);

    /// <summary>Told at the start of the first frame in the new size.</summary>
    public static event Action? Resized;

    internal static void Reset(int width, int height)
    {
        Resized = null;
        Width = width;
        Height = height;
    }

    internal static void Take(int width, int height)
    {
        if (width <= 0 || height <= 0 || width == Width && height == Height) return;
        Width = width;
        Height = height;
        Resized?.Invoke();
    }
}
