using System.Collections.Generic;
using Engine.Content;
using Engine.Visuals;

namespace DravGame;

/// <summary>Maps are built as camp 1 sees them. For a viewer of camp 2 blue and red change places, here and below: blue is always one's own.</summary>
public sealed class CampPaint : SceneComponent
{
    bool isExchanged;

    public override void OnFrame()
    {
        if (BattleEngine.Current is not { State: not BattleEngine.EState.Stop } match || match.GetFocusedCharacter() is not { } viewer
            || viewer.Camp == 2 == isExchanged) return;
        isExchanged = !isExchanged;
        Colour blue = Palette.Get("blue"), red = Palette.Get("red");
        var all = new List<Drawable>();
        Object.AllBelow(all);
        foreach (var drawable in all)
        {
            if (drawable.Colour == blue) drawable.Colour = red;
            else if (drawable.Colour == red) drawable.Colour = blue;
        }
    }
}
