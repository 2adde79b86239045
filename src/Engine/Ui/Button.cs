using Engine.Content;

namespace Engine.Ui;

/// <summary>A button. It shades a widget while it is pressed or locked.</summary>
public class Button : SceneComponent, IPointerDown, IPointerUp, IPointerClick
{
    /// <summary>Longest time between the two clicks of a double click, in seconds.</summary>
    const float DoubleClick = 0.4f;

    static readonly Colour pressed = new(0.7f, 0.7f, 0.7f), off = new(0.6f, 0.6f, 0.6f, 0.5f);

    public Listeners OnClick = new();

    /// <summary>
    /// Called for a click on the locked button. Not called for the second half of a double click, since its first half may just have locked the button.
    /// </summary>
    public Listeners OnRefused = new();

    /// <summary>The widget that the button shades; null for the first widget of its object.</summary>
    public Widget? Target;

    [Saved] bool isLocked;
    float clicked = float.NegativeInfinity;

    /// <summary>True while a pointer holds the button down.</summary>
    public bool IsDown { get; private set; }

    /// <summary>True for a button that looks disabled and takes no clicks. It still stops clicks from reaching what lies behind.</summary>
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
        // The keyboard presses a button by this method, also one that is switched off for a moment.
        if (!IsEnabled) return;
        if (!isLocked)
        {
            clicked = Clock.RealTime;
            OnClick.Call();
        }
        else if (Clock.RealTime - clicked > DoubleClick) OnRefused.Call();
    }

    /// <summary>Shows the button's state. Called whenever it was pressed, released, locked, or switched on or off.</summary>
    protected virtual void ShowState()
    {
        if ((Target.Live() ?? Object.Get<Widget>()) is { } widget)
            widget.Shade = isLocked || !IsEnabled ? off : IsDown ? pressed : Colour.White;
    }
}
