using Engine.Content;

namespace Engine.Ui;

/// <summary>Something to press. It shades a widget to show it.</summary>
public class Button : SceneComponent, IPointerDown, IPointerUp, IPointerClick
{
    static readonly Colour pressed = new(0.7f, 0.7f, 0.7f), off = new(0.6f, 0.6f, 0.6f, 0.5f);

    public Listeners OnClick = new();

    /// <summary>The first widget of its object, if none is given.</summary>
    public Widget? Target;

    [Saved] bool isLocked;
    bool isDown;

    /// <summary>Looks switched off and takes no clicks, but still stops what lies behind from getting them.</summary>
    public bool IsLocked
    {
        get => isLocked;
        set
        {
            isLocked = value;
            Shade();
        }
    }

    public override void OnEnabled() => Shade();

    public override void OnDisabled()
    {
        isDown = false;
        Shade();
    }

    public virtual void OnPointerDown(PointerEvent e)
    {
        isDown = true;
        Shade();
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        isDown = false;
        Shade();
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (!isLocked) OnClick.Call();
    }

    void Shade()
    {
        if ((Target.Live() ?? Object.Get<Widget>()) is { } widget)
            widget.Shade = isLocked || !IsEnabled ? off : isDown ? pressed : Colour.White;
    }
}
