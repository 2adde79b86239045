using System.Collections.Generic;
using Engine.Content;

namespace DravGame;

// Shots and blasts show whose they are.
public partial class Cinematic
{
    readonly List<CuePaint> paints = [];
    Colour painted;

    void Paint()
    {
        Colour side = Info.Owner is { } owner ? SideColours.Of(owner) : Palette.Get("white");
        if (side == painted) return;
        painted = side;
        foreach (CuePaint paint in paints) paint.Paint(side);
    }
}
