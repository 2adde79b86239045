using System;

namespace Engine.Visuals;

/// <summary>
/// Makes textures that give a new colour for each colour: 16 by 16 squares of 16 by 16 pixels, a square for each step of blue, with
/// red to the right and green upward.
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

    /// <summary>Makes the colour table as a cube with 16 steps along each side: red to the right, then green, then blue upward.</summary>
    public static Texture MakeCube(string name, Func<Colour, Colour> grade)
    {
        const float last = Steps - 1;
        var pixels = new uint[Steps * Side];
        for (int i = 0; i < pixels.Length; i++)
            pixels[i] = grade(new Colour(i % Steps / last, i / Steps % Steps / last, i / Side / last)).Packed;
        return new Texture(name, Steps, Side, pixels);
    }
}
