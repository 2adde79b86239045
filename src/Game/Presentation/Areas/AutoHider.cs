using Engine.Visuals;

namespace DravGame;

/// <summary>For what only the map tools shall show.</summary>
public sealed class AutoHider : SceneComponent
{
    public override void OnCreated()
    {
        if (Object.Below<Drawable>() is { } shown) shown.IsEnabled = false;
    }
}
