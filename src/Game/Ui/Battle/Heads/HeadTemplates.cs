using Engine.Ui;

namespace DravGame;

/// <summary>What a bar looks like for one kind of character: each pair runs from the upper edge to the lower one.</summary>
[Saved]
public sealed class TintTemplate
{
    public Colour HPTop, HPBottom, HpBackgroundTop, HpBackgroundBottom, HPShieldTop, HPShieldBottom;

    /// <summary>Colours of the marks between the cells, and of the light line.</summary>
    public Colour HPLine, lineLightColor;
}

/// <summary>Somebody picks up an item or helps a team-mate up.</summary>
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

/// <summary>How far the cast of an item is, for the player alone.</summary>
[Saved]
public sealed class SkillCastHintTemplate
{
    public SceneObject? root;
    public Image? slider;
    public Text? name;
}
