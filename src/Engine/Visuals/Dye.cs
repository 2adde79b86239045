using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>Replaces one colour by another on a new object and all below it, so that each side of a match has its own look.</summary>
public sealed class Dye : SceneComponent
{
    public Colour From = Colour.White, To = Colour.White;

    public override void OnCreated()
    {
        var all = new List<Drawable>();
        Object.AllBelow(all);
        foreach (var drawable in all)
            if (drawable.Colour == From) drawable.Colour = To;
    }
}
