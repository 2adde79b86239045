using Engine.Content;

namespace Engine.Ui;

/// <summary>Something to press. It shades a widget to show it.</summary>
public class Button : SceneComponent, IPointerDown, IPointerUp, IPointerClick
{
    /// <summary>Longest time between the two clicks of a double click, in seconds.</summary>
    const float DoubleClick = 0.4f;

    static readonly Colour pressed = new(0.7f, 0.7f, 0.7f), off = new(0.6f, 0.6f, 0.6f, 0.5f);

    public Listeners OnClick = new();

    /// <summary>Called for a press while the button is locked, unless it is the second half of a double click that locked it.</summary>
    public Listeners OnRefused = new();

    /// <summary>The first widget of its object, if none is given.</summary>
    public Widget? Target;

    [Saved] bool isLocked;
    float clicked = float.NegativeInfinity;

    /// <summary>Pressed and not let go.</summary>
    public bool IsDown { get; private set; }

    /// <summary>Looks switched off and takes no clicks, but still stops what lies behind from getting them.</summary>
    public bool IsLocked
    {
        get => isLocked;
        set
        {
            isLocked = value;
            ShowState();
        }
    }

    public override void OnEnabled() => ShowState();

    public override void OnDisabled()
    {
        IsDown = false;
        ShowState();
    }

    public virtual void OnPointerDown(PointerEvent e)
    {
        IsDown = true;
        ShowState();
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        IsDown = false;
        ShowState();
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (!isLocked)
        {
            clicked = Clock.RealTime;
            OnClick.Call();
        }
        else if (Clock.RealTime - clicked > DoubleClick) OnRefused.Call();
    }

    /// <summary>Called whenever it was pressed, let go, locked or switched.</summary>
    protected virtual void ShowState()
    {
        if ((Target.Live() ?? Object.Get<Widget>()) is { } widget)
            widget.Shade = isLocked || !IsEnabled ? off : IsDown ? pressed : Colour.White;
    }
}
