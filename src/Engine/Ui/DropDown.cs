using System;
using System.Collections.Generic;
using Engine.Content;

namespace Engine.Ui;

/// <summary>A choice from several texts. A click opens the list; a click on an option or elsewhere closes it.</summary>
public class DropDown : SceneComponent, IPointerClick
{
    public Listeners<int> OnChanged = new();

    /// <summary>The text that shows the chosen option; null for the first text below the object. The list copies its font size and colour.</summary>
    public Text? Caption;

    public List<string> Options = new();
    public bool IsLocked;
    public Colour ListColour = new(0.1f, 0.12f, 0.16f, 0.96f), ChosenColour = new(0.25f, 0.32f, 0.42f);

    /// <summary>Greatest height of the opened list in rows. Of a longer list, half a row is cut off, as a sign that it scrolls.</summary>
    public int MostRows = 8;

    /// <summary>Colour of the letters in the opened list; null takes that of <see cref="Caption"/>.</summary>
    public Colour? RowColour;

    [Saved] int value;
    SceneObject? list;

    /// <summary>Index of the chosen option. Setting it calls <see cref="OnChanged"/>; <see cref="SetQuietly"/> does not.</summary>
    public int Value
    {
        get => value;
        set => Set(value, true);
    }

    public bool IsOpen => list.Live() is not null;

    public void SetQuietly(int value) => Set(value, false);

    public void SetOptions(IEnumerable<string> options)
    {
        Options = new List<string>(options);
        value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
        Show();
    }

    public override void OnEnabled() => Show();
    public override void OnDisabled() => Close();

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (IsOpen) Close();
        else if (!IsLocked && Options.Count > 0) Open();
    }

    public void Close()
    {
        list.Live()?.Destroy();
        list = null;
    }

    void Set(int now, bool tells)
    {
        now = Math.Clamp(now, 0, Math.Max(0, Options.Count - 1));
        if (now == value) return;
        value = now;
        Show();
        if (tells) OnChanged.Call(now);
    }

    void Show()
    {
        Caption ??= Object.Below<Text>();
        if (Caption.Live() is { } caption) caption.Content = value < Options.Count ? Options[value] : "";
    }

    void Open()
    {
        if (Object.Placement is not RectPlacement own || Canvas.Of(own) is not { } canvas) return;
        list = Child("List", own, out var whole);
        whole.Fill();
        var above = list.Add<Canvas>();
        above.OverridesOrder = true;
        above.Order = 30000;

        // An invisible button behind the list covers the screen, so that a press elsewhere closes the list.
        var shade = Child("Elsewhere", whole, out var everywhere);
        var screen = canvas.Top.Rect!;
        everywhere.Size = screen.Size * 2;
        everywhere.Position = screen.ToWorld(screen.Rect.Centre);
        shade.Add<Image>().Colour = Colour.Clear;
        shade.Add<Button>().OnClick.Add(Close);

        float row = own.Size.Y, shown = Options.Count > MostRows ? MostRows - 0.5f : Options.Count;
        Child("View", whole, out var view).Add<Image>().Colour = ListColour;
        view.AnchorMin = Vec2.Zero;
        view.AnchorMax = new Vec2(1, 0);
        view.Pivot = new Vec2(0.5f, 1);
        view.SizeDelta = new Vec2(0, row * shown);
        view.AnchoredPosition = Vec2.Zero;
        view.Object.Add<Mask>();
        Child("Options", view, out var content);
        content.AnchorMin = new Vec2(0, 1);
        content.AnchorMax = Vec2.One;
        content.Pivot = new Vec2(0.5f, 1);
        content.SizeDelta = new Vec2(0, row * Options.Count);
        content.AnchoredPosition = new Vec2(0, row * Math.Clamp(value + 1 - shown, 0, Options.Count - shown));
        view.Object.Add<ScrollView>().Content = content;
        for (int i = 0; i < Options.Count; i++) AddRow(content, i, row);
    }

    void AddRow(RectPlacement content, int number, float height)
    {
        var row = Child(Options[number], content, out var rect);
        rect.AnchorMin = new Vec2(0, 1);
        rect.AnchorMax = Vec2.One;
        rect.SizeDelta = new Vec2(0, height);
        rect.AnchoredPosition = new Vec2(0, -height * (number + 0.5f));
        row.Add<Image>().Colour = number == value ? ChosenColour : Colour.Clear;
        row.Add<Button>().OnClick.Add(() =>
        {
            Value = number;
            Close();
        });
        Child("Text", rect, out var place);
        place.Fill(12, 0, 12, 0);
        var text = place.Object.Add<Text>();
        text.Content = Options[number];
        text.Align = new Vec2(0, 0.5f);
        text.TakesHits = false;
        if (Caption.Live() is not { } caption) return;
        text.FontSize = caption.FontSize;
        text.Colour = RowColour ?? caption.Colour;
    }

    SceneObject Child(string name, RectPlacement parent, out RectPlacement rect)
    {
        rect = new RectPlacement();
        var child = new SceneObject(name, rect) { Layer = Object.Layer };
        rect.SetParent(parent, false);
        return child;
    }
}
