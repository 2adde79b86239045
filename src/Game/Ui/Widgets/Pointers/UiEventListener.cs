using Engine.Ui;

namespace DravGame;

/// <summary>Passes the events of an element to script functions. Events without a function are ignored.</summary>
public sealed class UiEventListener : HeldElement, IPointerEnter, IPointerClick, ISelect, IUpdateSelected
{
    /// <summary>A script function for an event of an element. It is called with that element.</summary>
    public delegate void VoidDelegate(SceneObject element);

    double lastIsDownTime;
    bool haveTriggerLoginPressEvent;

    public VoidDelegate? OnClick { get; set; }
    public VoidDelegate? OnDown { get; set; }
    public VoidDelegate? OnEnter { get; set; }
    public VoidDelegate? OnLongPress { get; set; }
    public VoidDelegate? OnExit { get; set; }
    public VoidDelegate? OnUp { get; set; }
    public VoidDelegate? OnSelectEvent { get; set; }
    public VoidDelegate? OnUpdateSelect { get; set; }

    /// <summary>Whether holding the element triggers long presses repeatedly.</summary>
    public bool IsRepeatLongPressEvent { get; set; }

    /// <summary>Real seconds from the press to the first long press.</summary>
    public float StartLongPressInterval { get; set; } = 1;
    /// <summary>Real seconds from one long press to the next.</summary>
    public float LongPressInterval { get; set; } = 1;

    public static UiEventListener Get(SceneObject element) => element.Get<UiEventListener>() ?? element.Add<UiEventListener>();

    public override void OnFrame()
    {
        if (!IsHeld || haveTriggerLoginPressEvent && !IsRepeatLongPressEvent) return;
        if (Clock.RealSeconds - lastIsDownTime < (haveTriggerLoginPressEvent ? LongPressInterval : StartLongPressInterval)) return;
        lastIsDownTime = Clock.RealSeconds;
        if (OnLongPress is not { } told) return;
        haveTriggerLoginPressEvent = true;
        told(Object);
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        (lastIsDownTime, haveTriggerLoginPressEvent) = (Clock.RealSeconds, false);
        OnDown?.Invoke(Object);
    }

    public override void OnPointerUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        OnUp?.Invoke(Object);
    }

    public override void OnPointerExit(PointerEvent e)
    {
        base.OnPointerExit(e);
        OnExit?.Invoke(Object);
    }

    public void OnPointerEnter(PointerEvent e) => OnEnter?.Invoke(Object);
    public void OnPointerClick(PointerEvent e) => OnClick?.Invoke(Object);
    public void OnSelect() => OnSelectEvent?.Invoke(Object);
    public void OnUpdateSelected() => OnUpdateSelect?.Invoke(Object);
}
