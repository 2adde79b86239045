using Engine.Ui;

namespace DravGame;

/// <summary>Scripts hear here what happens to an element. Without a function a kind of event does nothing.</summary>
public sealed class UiEventListener : HeldElement, IPointerEnter, IPointerClick, ISelect, IUpdateSelected
{
    /// <summary>Told the element.</summary>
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

    /// <summary>Held on, it is a long press again and again.</summary>
    public bool IsRepeatLongPressEvent { get; set; }

    /// <summary>Real seconds until the first long press, and from each to the next.</summary>
    public float StartLongPressInterval { get; set; } = 1;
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
