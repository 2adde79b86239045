using System;

namespace Engine.Visuals;

/// <summary>
/// Makes lookup tables for colour grading: the pixel that belongs to a colour holds the colour that replaces it. The texture has 16 by 16 squares, one for
/// each of 256 steps of blue. Within a square, red grows to the right and green upward, in 16 steps each.
/// </summary>
public static class GradingTable
{
    const int Steps = 16, Side = Steps * Steps;

    public static Texture Make(string name, Func<Colour, Colour> grade)
    {
        var pixels = new uint[Side * Side];
        for (int y = 0; y < Side; y++)
            for (int x = 0; x < Side; x++)
            {
                float red = x % Steps / (Steps - 1f), green = y % Steps / (Steps - 1f), blue = (x / Steps + y / Steps * Steps) / (Side - 1f);
                pixels[y * Side + x] = grade(new Colour(red, green, blue)).Packed;
            }
        return new Texture(name, Side, Side, pixels);
    }

    /// <summary>
    /// Makes the lookup table for a shader that reads it as a cube of 16 by 16 by 16 colours. It is stored as 16 squares, one for each step of blue, each above
    /// the one before. Within a square, red grows to the right and green upward.
    /// </summary>
    public static Texture MakeCube(string name, Func<Colour, Colour> grade)
    {
        const float last = Steps - 1;
        var pixels = new uint[Steps * Side];
        for (int i = 0; i < pixels.Length; i++)
            pixels[i] = grade(new Colour(i % Steps / last, i / Steps % Steps / last, i / Side / last)).Packed;
        return new Texture(name, Steps, Side, pixels);
    }
}
