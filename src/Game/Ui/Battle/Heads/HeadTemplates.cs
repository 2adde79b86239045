using Engine.Ui;

namespace DravGame;

/// <summary>Colours of a head bar for one kind of character. Most parts have two: a gradient from the "Top" colour to the "Bottom" colour.</summary>
[Saved]
public sealed class TintTemplate
{
    public Colour HPTop, HPBottom, HpBackgroundTop, HpBackgroundBottom, HPShieldTop, HPShieldBottom;

    /// <summary>Colour of the marks that divide the health bar into cells.</summary>
    public Colour HPLine;
    /// <summary>Colour of the thin highlight along the filled part of the health bar.</summary>
    public Colour lineLightColor;
}

/// <summary>Elements of the hint that a character picks up an item or revives a team-mate.</summary>
[Saved]
public sealed class ActionHintTemplate
{
    public SceneObject? Root, GroupPickItemHint;
    public Image? SliderPercent;
}

[Saved]
public sealed class CoolDownHintTemplate
{
    public SceneObject? Root, HintInfo;
    public Image? SliderPercent;
    public Text? HintText;
}

/// <summary>Elements of the hint that shows the progress of casting an item. Only the player who casts sees it.</summary>
[Saved]
public sealed class SkillCastHintTemplate
{
    public SceneObject? root;
    public Image? slider;
    public Text? name;
}
