using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>On a copy of something: what had one colour gets another, here and below. So a side has its own look.</summary>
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
