using System;
using System.Collections.Generic;
using Engine.Content;
using Engine.Motion;

namespace Engine.Ui;

/// <summary>A switch with two to four options side by side. A sliding key marks the chosen one. The switch is as wide as all its options together.</summary>
public sealed class OptionSwitch : SceneComponent, IPointerClick
{
    const float Margin = 4, Seconds = 0.2f;

    public List<string> Options = new();
    public Listeners<int> OnChanged = new();

    /// <summary>The key that slides to the chosen option. Each option is as wide as the key.</summary>
    public RectPlacement Knob = null!;

    /// <summary>Text of the first option; the other options get copies of it.</summary>
    public Text Label = null!;

    /// <summary>Text colour of the chosen option. The other options keep the colour of <see cref="Label"/>.</summary>
    public Colour ChosenColour = Colour.Black;

    readonly List<Text> labels = new();
    [Saved] int value;
    Colour colour;
    Tween? sliding;

    /// <summary>Index of the chosen option. Setting it calls <see cref="OnChanged"/>; <see cref="SetQuietly"/> does not.</summary>
    public int Value
    {
        get => value;
        set
        {
            value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
            if (value == this.value) return;
            SetQuietly(value);
            OnChanged.Call(value);
        }
    }

    public void SetQuietly(int value)
    {
        this.value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
        Show(slides: IsOn);
    }

    public void SetOptions(IEnumerable<string> options)
    {
        Options = new List<string>(options);
        value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
        Build();
        Show(slides: false);
    }

    public override void OnCreated()
    {
        Build();
        Show(slides: false);
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (Canvas.ToLocal(Own, e.Position, e.Camera) is { } at) Value = (int)((at.X - Own.Rect.X - Margin) / Width);
    }

    RectPlacement Own => (RectPlacement)Placement;
    float Width => Knob.SizeDelta.X;

    void Build()
    {
        if (labels.Count == 0)
        {
            labels.Add(Label);
            colour = Label.Colour;
        }
        while (labels.Count < Options.Count) labels.Add(SceneObject.Copy(Label.Object, Placement).Get<Text>()!);
        Own.SizeDelta = Own.SizeDelta with { X = 2 * Margin + Width * Options.Count };
        for (int i = 0; i < labels.Count; i++)
        {
            labels[i].Object.Active = i < Options.Count;
            if (i >= Options.Count) continue;
            labels[i].Content = Options[i];
            ((RectPlacement)labels[i].Placement).AnchoredPosition = new Vec2(PlaceOf(i), 0);
        }
    }

    void Show(bool slides)
    {
        for (int i = 0; i < labels.Count; i++)
        {
            labels[i].Colour = i == value ? ChosenColour : colour;
            labels[i].IsBold = i == value;
        }
        sliding?.Stop();
        float from = Knob.AnchoredPosition.X, to = PlaceOf(value);
        if (slides) sliding = Tween.Start(this, from, to, Seconds, Ease.Out, MoveKnob);
        else MoveKnob(to);
    }

    void MoveKnob(float x) => Knob.AnchoredPosition = Knob.AnchoredPosition with { X = x };

    /// <summary>Returns the distance from the left edge of the switch to the left edge of an option, where its text and the sliding key are placed.</summary>
    float PlaceOf(int option) => Margin + Width * option;
}
