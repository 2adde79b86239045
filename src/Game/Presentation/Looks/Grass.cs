using Engine.Visuals;

namespace DravGame;

/// <summary>Gives a patch of grass a random value, so that no two patches sway alike.</summary>
public sealed class Grass : SceneComponent
{
    public override void OnFirstFrame()
    {
        if (Object.Get<Drawable>() is not { } look || look.Material.Live() is not { } shared) return;
        look.Material = shared.Copy();
        look.Material.Values.Floats["Random"] = Chance.Value;
    }
}
