using Engine.Content;
using Engine.Visuals;

namespace DravGame;

/// <summary>Gives a model the colour of its side, as the viewer sees it: blue is always the viewer's own side.</summary>
public sealed class SideColours : SceneComponent, ILogicCharHandler
{
    public FigureView Figure = null!;

    /// <summary>Ring around the feet of the model.</summary>
    public SpriteView? Ring;

    /// <summary>Colours of the viewer's side, of the enemies, and of the two enemy camps in a match of three camps.</summary>
    static readonly string[] colours = ["blue", "red", "orange", "purple"];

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
        Dress(SideOf(who.Engine, who.Camp), who == who.Engine.GetFocusedCharacter());
        // The ring of a puddle tells where it still works.
        if (Ring.Live() is { } ring) ring.IsEnabled = who.Alive || who.Type == CharacterType.Player;
    }

    public static Colour Of(Character who) => Of(who.Engine, who.Camp);
    public static Colour Of(BattleEngine match, int camp) => Palette.Get(colours[SideOf(match, camp)]);

    /// <summary>Returns the colour in which a panel shows an opponent: its usual one, but in a match of three camps, where no camp is red, that of the camp.</summary>
    public static Colour OfOpponent(Character who, Colour usual) => who.Engine.MapScript is OverThrowBattle ? Of(who) : usual;

    static int SideOf(BattleEngine match, int camp)
    {
        if (match.MapScript is OverThrowBattle race) return race.GetCampInfo(camp)?.OBTeam switch { 0 => 0, 1 => 2, 2 => 3, _ => 1 };
        return camp == (match.GetFocusedCharacter()?.Camp ?? 1) ? 0 : 1;
    }

    /// <param name="side">Index of the colour; 0 for the viewer's side.</param>
    public void Dress(int side, bool isOwn)
    {
        if (side == shown && isOwn == isShownOwn) return;
        (shown, isShownOwn) = (side, isOwn);
        Colour colour = Palette.Get(colours[side]);
        Figure.Coat = colour;
        if (Ring.Live() is { } ring) ring.Colour = isOwn ? Palette.Get("white") : colour.WithAlpha(0.75f);
    }
}
