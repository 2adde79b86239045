using Engine.Content;
using Engine.Visuals;

namespace DravGame;

/// <summary>Dresses a model in the colour of its side, as the viewer sees it: blue is always one's own.</summary>
public sealed class SideColours : SceneComponent, ILogicCharHandler
{
    public FigureView Figure = null!;

    /// <summary>Around the feet.</summary>
    public SpriteView? Ring;

    static readonly string[] colours = ["blue", "red", "gold"];

    Character? character;
    int shown = -1;
    bool isShownOwn;

    public void OnLogicCharInitComplete(Character c)
    {
        character = c;
        shown = -1;
    }

    public override void OnEnabled() => Dress(0, false);

    public override void OnFrame()
    {
        if (character is not { } who) return;
        var viewer = who.Engine.GetFocusedCharacter();
        int side = viewer is null ? (who.Camp - 1) % colours.Length : SideOf(who.Camp, viewer.Camp, who.Engine.CampCount);
        Dress(side < 0 ? 1 : side, who == viewer);
    }

    /// <summary>Only a match of three camps needs a third colour.</summary>
    static int SideOf(int camp, int viewerCamp, int camps) =>
        camp == viewerCamp ? 0 : camps == 3 && (camp - viewerCamp + camps) % camps == 2 ? 2 : 1;

    /// <param name="side">0 is the viewer's.</param>
    public void Dress(int side, bool isOwn)
    {
        if (side == shown && isOwn == isShownOwn) return;
        (shown, isShownOwn) = (side, isOwn);
        Colour colour = Palette.Get(colours[side]);
        Figure.Coat = colour;
        if (Ring.Live() is { } ring) ring.Colour = isOwn ? Palette.Get("white") : colour.WithAlpha(0.75f);
    }
}
