/*
 * Calls its listeners with true when the component is enabled and with false when it is disabled.
 */
using DravGame.UI;
using Engine.Content;

namespace DravGame;

public sealed class VisibleEvent : SceneComponent, IVisibleChangedEvent
{
    public Listeners<bool> onVisible = new();

    public Listeners<bool> OnVisibleChanged => onVisible;

    public override void OnEnabled() => onVisible.Call(true);
    public override void OnDisabled() => onVisible.Call(false);
}
