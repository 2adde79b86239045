using Engine.Visuals;

namespace DravGame;

/// <summary>Hides an object that only the map tools show.</summary>
public sealed class AutoHider : SceneComponent
{
    public override void OnCreated()
    {
        if (Object.Below<Drawable>() is { } shown) shown.IsEnabled = false;
    }
}
