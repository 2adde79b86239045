using System;
using Engine.Ui;

namespace DravGame;

/// <summary>As wide, or as high, as its text.</summary>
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

/// <summary>As large as a text on it or below it and a margin, but within limits; a limit of 0 is none.</summary>
public sealed class AutoAlignText : SceneComponent
{
    public float offsetHorizonta, offsetVertical, minWidth, minHeght, maxWidth, maxHeght;

    /// <summary>The first one, if none is given.</summary>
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

    /// <summary>To try a layout by hand.</summary>
    public void TestText()
    {
        if (alignText is not null) alignText.Content += "889999";
    }
}

/// <summary>Letters as large as the height of their place allows.</summary>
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
        // New letters are a change of the text.
        isFitting = true;
        text.FontSize = MathF.Round(text.FontSize * (rect.SizeDelta.Y / height));
        isFitting = false;
    }
}
