using Engine.Ui;

namespace DravGame;

/// <summary>Base class of elements that can be held. A press ends when the pointer is released or leaves, or when the element is switched off.</summary>
public abstract class HeldElement : SceneComponent, IPointerDown, IPointerUp, IPointerExit
{
    float since;

    protected bool IsHeld { get; private set; }

    /// <summary>Seconds of game time for which the element has been held.</summary>
    protected float HeldFor => Clock.GameTime - since;

    public virtual void OnPointerDown(PointerEvent e) => (IsHeld, since) = (true, Clock.GameTime);
    public virtual void OnPointerUp(PointerEvent e) => LetGo();
    public virtual void OnPointerExit(PointerEvent e) => LetGo();
    public override void OnDisabled() => LetGo();

    protected virtual void LetGo() => IsHeld = false;
}
