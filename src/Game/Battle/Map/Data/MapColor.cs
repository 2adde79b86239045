/*
 * Keeps each colour channel as a rounded integer, so 0.5 is stored as 128 and comes back as about
 * 0.502.
 */
using System;

namespace DravGame.MapData;

/// <summary>A colour with channels from 0 to 255.</summary>
public struct MapColor(Colour colour)
{
    public int r = Channel(colour.R), g = Channel(colour.G), b = Channel(colour.B), a = Channel(colour.A);

    public readonly Colour ToColour() => new(r / 255f, g / 255f, b / 255f, a / 255f);

    static int Channel(float value) => (int)MathF.Round(value * 255);
}
