using System.Collections.Generic;
using Engine.Content;

namespace DravGame;

// Paints shots and blasts in the colour of their owner's side.
public partial class Cinematic
{
    readonly List<CuePaint> paints = [];
    Colour painted;

    /// <summary>Called in each frame, since the viewer of a watched match can change to a hero of the other side.</summary>
    void Paint()
    {
        Colour side = Info.Owner is { } owner ? SideColours.Of(owner) : Palette.Get("white");
        if (side == painted) return;
        painted = side;
        foreach (CuePaint paint in paints) paint.Paint(side);
    }
}
