using System.Collections.Generic;
using Engine.Content;

namespace DravGame;

// Shots and blasts show whose they are: blue is always the viewer's own side.
public partial class Cinematic
{
    readonly List<CuePaint> paints = [];
    Colour painted;

    void Paint()
    {
        Colour side = SideColour();
        if (side == painted) return;
        painted = side;
        foreach (CuePaint paint in paints) paint.Paint(side);
    }

    Colour SideColour()
    {
        if (Info.Owner is not { } owner || owner.Engine.GetFocusedCharacter() is not { } viewer) return Palette.Get("white");
        if (owner.Camp == viewer.Camp) return Palette.Get("blue");
        // Only a match of three camps needs a third colour.
        int camps = owner.Engine.CampCount;
        return Palette.Get(camps == 3 && (owner.Camp - viewer.Camp + camps) % camps == 2 ? "gold" : "red");
    }
}
