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
        if (character is { } who) Dress(SideOf(who), who == who.Engine.GetFocusedCharacter());
    }

    public static Colour Of(Character who) => Palette.Get(colours[SideOf(who)]);

    static int SideOf(Character who)
    {
        int camp = who.Camp, camps = who.Engine.CampCount;
        if (who.Engine.GetFocusedCharacter() is not { } viewer) return camp > 0 ? (camp - 1) % colours.Length : 1;
        // Only a match of three camps needs a third colour.
        return camp == viewer.Camp ? 0 : camps == 3 && (camp - viewer.Camp + camps) % camps == 2 ? 2 : 1;
    }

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
