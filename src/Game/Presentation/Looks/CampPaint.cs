using System.Collections.Generic;
using Engine.Content;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// Repaints the parts of a map that have the colour of a camp, on this object and below. Maps are built as camp 1 sees them, but blue must
/// always be the viewer's own side.
/// </summary>
public sealed class CampPaint : SceneComponent
{
    /// <summary>The colours in which maps are built, and the camps that they belong to.</summary>
    static readonly (string Colour, int Camp)[] builtColours = [("blue", 1), ("red", 2), ("orange", 2), ("purple", 3)];

    readonly List<(Drawable Part, int Camp)> parts = [];
    int viewerCamp = 1;

    public override void OnFrame()
    {
        if (BattleEngine.Current is not { State: not BattleEngine.EState.Stop } match || match.GetFocusedCharacter() is not { } viewer
            || viewer.Camp == viewerCamp) return;
        if (parts.Count == 0) CollectParts();
        viewerCamp = viewer.Camp;
        foreach (var (part, camp) in parts) part.Colour = SideColours.Of(match, camp).WithAlpha(part.Colour.A);
    }

    void CollectParts()
    {
        var all = new List<Drawable>();
        Object.AllBelow(all);
        foreach (var (colour, camp) in builtColours)
            foreach (Drawable part in all)
                if (part.Colour.WithAlpha(1) == Palette.Get(colour)) parts.Add((part, camp));
    }
}
