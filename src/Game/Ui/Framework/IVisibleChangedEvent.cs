using Engine.Content;

namespace DravGame.UI;

/// <summary>An element that reports when it is shown and when it is hidden.</summary>
public interface IVisibleChangedEvent
{
    Listeners<bool> OnVisibleChanged { get; }
}
