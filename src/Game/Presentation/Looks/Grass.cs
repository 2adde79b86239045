using Engine.Visuals;

namespace DravGame;

/// <summary>On the look of a patch of grass: no two sway alike.</summary>
public sealed class Grass : SceneComponent
{
    public override void OnFirstFrame()
    {
        if (Object.Get<Drawable>() is not { } look || look.Material.Live() is not { } shared) return;
        look.Material = shared.Copy();
        look.Material.Values.Floats["Random"] = Chance.Value;
    }
}
