using Engine.Ui;

namespace DravGame;

/// <summary>Knows whether a pointer holds it, and since when. Leaving it ends that as letting go does, and so does switching it off.</summary>
public abstract class HeldElement : SceneComponent, IPointerDown, IPointerUp, IPointerExit
{
    float since;

    protected bool IsHeld { get; private set; }

    /// <summary>Game time since the press.</summary>
    protected float HeldFor => Clock.GameTime - since;

    public virtual void OnPointerDown(PointerEvent e) => (IsHeld, since) = (true, Clock.GameTime);
    public virtual void OnPointerUp(PointerEvent e) => LetGo();
    public virtual void OnPointerExit(PointerEvent e) => LetGo();
    public override void OnDisabled() => LetGo();

    protected virtual void LetGo() => IsHeld = false;
}
