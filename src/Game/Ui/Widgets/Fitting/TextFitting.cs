using System;
using Engine.Ui;

namespace DravGame;

/// <summary>Makes its element as wide, or as high, as its text.</summary>
public sealed class SizeAdapter : SceneComponent
{
    public bool AdapterHeight, AdapterWidth = true;

    Text? textUI;

    public override void OnCreated()
    {
        textUI = Object.Get<Text>();
        if (textUI is null) return;
        textUI.Changed += Apply;
        Apply();
    }

    void Apply()
    {
        if (Placement is not RectPlacement rect || textUI is null) return;
        if (AdapterWidth) rect.Size = rect.Size with { X = textUI.PreferredWidth };
        if (AdapterHeight) rect.Size = rect.Size with { Y = textUI.PreferredHeight };
    }
}

/// <summary>Makes its element as large as a text plus a margin, within limits. A maximum of 0 means no limit.</summary>
public sealed class AutoAlignText : SceneComponent
{
    public float offsetHorizonta, offsetVertical, minWidth, minHeght, maxWidth, maxHeght;

    /// <summary>The text whose size the element takes. Null takes the first text on the object or below it.</summary>
    public Text? alignText;

    public override void OnCreated()
    {
        alignText ??= Object.Below<Text>();
        if (alignText is not null) alignText.Changed += OnTextLayoutChange;
    }

    public void OnTextLayoutChange()
    {
        if (alignText.Live() is not { } text || Placement is not RectPlacement rect) return;
        rect.SizeDelta = new Vec2(
            GetValue(text.PreferredWidth + offsetHorizonta, minWidth, maxWidth), GetValue(text.PreferredHeight + offsetVertical, minHeght, maxHeght));
    }

    public static float GetValue(float value, float min, float max) => value < min ? min : max > 0 && value > max ? max : value;

    /// <summary>Makes the measured text longer, to test the layout by hand.</summary>
    public void TestText()
    {
        if (alignText is not null) alignText.Content += "889999";
    }
}

/// <summary>Sets the font size so that the text fills the height of its element.</summary>
public sealed class GUITextAdjustor : SceneComponent, IResized
{
    bool isFitting;
    Text? text;

    public override void OnCreated()
    {
        text = Object.Get<Text>();
        if (text is not null) text.Changed += OnResized;
    }

    public override void OnEnabled() => OnResized();

    public void OnResized()
    {
        if (isFitting || text is not { PreferredHeight: > 0 and var height } || Placement is not RectPlacement rect) return;
        // A new font size raises the text's Changed event again, which must not call this method a second time.
        isFitting = true;
        text.FontSize = MathF.Round(text.FontSize * (rect.SizeDelta.Y / height));
        isFitting = false;
    }
}
