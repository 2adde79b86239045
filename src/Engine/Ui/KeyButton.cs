using System;
using Engine.Visuals;

namespace Engine.Ui;

/// <summary>
/// A button that looks like a thick key: it rises under the pointer, sinks when it is pressed and stays down while it is chosen or
/// locked. Texts and images named "Icon" directly below it take the colour that can be read on the key.
/// </summary>
public class KeyButton : Button, IPointerEnter, IPointerExit
{
    const string Icon = "Icon";

    /// <summary>Units of the canvas by which the button rises under the pointer.</summary>
    const float Rise = 2;

    /// <summary>Units of the canvas by which the content of the button sinks while the button is down.</summary>
    const float Depth = 3;

    /// <summary>Seconds that the button takes from its lowest to its highest position.</summary>
    const float Seconds = 0.08f;

    /// <summary>Sprite of the button while it is down; null if it keeps its usual one.</summary>
    public Sprite? Down;

    /// <summary>Colour of the button's texts and icons while the button is dark.</summary>
    public Colour Letters = Colour.White;

    /// <summary>Colour of the button's texts and icons while the button is light.</summary>
    public Colour LettersOnLight = Colour.Black;

    public Colour ChosenColour = Colour.White, LockedColour = Colour.White;

    [Saved] Colour colour = Colour.White;
    [Saved] bool isChosen;
    bool isPointedAt;
    float height, contentHeight;

    /// <summary>Colour of the button while it is neither chosen nor locked.</summary>
    public Colour Colour
    {
        get => colour;
        set
        {
            colour = value;
            ShowState();
        }
    }

    /// <summary>Whether the button is the chosen one of several, such as that of an open tab.</summary>
    public bool IsChosen
    {
        get => isChosen;
        set
        {
            isChosen = value;
            ShowState();
        }
    }

    public virtual void OnPointerEnter(PointerEvent e) => PointAt(true);
    public virtual void OnPointerExit(PointerEvent e) => PointAt(false);

    public override void OnEnabled()
    {
        base.OnEnabled();
        (height, contentHeight) = (HeightNow, ContentHeightNow);
        Shift();
    }

    public override void OnDisabled()
    {
        isPointedAt = false;
        base.OnDisabled();
    }

    public override void OnLateFrame()
    {
        if (height == HeightNow && contentHeight == ContentHeightNow) return;
        float step = (Rise + Depth) * Clock.RealFrameTime / Seconds;
        height = Toward(height, HeightNow, step);
        contentHeight = Toward(contentHeight, ContentHeightNow, step);
        Shift();
    }

    protected override void ShowState()
    {
        if (Object?.Get<Image>() is not { } plate) return;
        Colour now = IsLocked ? LockedColour : isChosen ? ChosenColour : colour;
        plate.Colour = now;
        plate.Override = StaysDown ? Down : null;
        float light = IsRaised ? 1.1f : 1;
        plate.Shade = new Colour(light, light, light);

        Colour letters = now.R * 0.3f + now.G * 0.6f + now.B * 0.1f > 0.6f ? LettersOnLight : Letters;
        foreach (var widget in Object.AllBelow<Widget>())
        {
            if (widget == plate) continue;
            if (widget.Placement.Parent == Placement && (widget is Text || widget.Object.Name == Icon)) widget.Colour = letters;
            widget.Shade = IsLocked ? new Colour(1, 1, 1, 0.5f) : Colour.White;
        }
    }

    bool StaysDown => IsDown || isChosen || IsLocked;
    bool IsRaised => isPointedAt && !StaysDown;
    float HeightNow => IsRaised ? Rise : 0;
    float ContentHeightNow => StaysDown ? -Depth : HeightNow;

    void PointAt(bool isPointedAt)
    {
        this.isPointedAt = isPointedAt;
        ShowState();
    }

    void Shift()
    {
        foreach (var widget in Object.AllBelow<Widget>()) widget.Shift = new Vec2(0, widget.Object == Object ? height : contentHeight);
    }

    static float Toward(float from, float to, float step) => from < to ? MathF.Min(from + step, to) : MathF.Max(from - step, to);
}
