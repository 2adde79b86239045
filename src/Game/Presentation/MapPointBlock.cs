using Engine.Visuals;

namespace DravGame;

/// <summary>A tile of the map tools that shows how many heroes walked or died in its place.</summary>
public sealed class MapPointBlock : SceneComponent
{
    const float Opacity = 95 / 255f;

    public static Colour DefaultColor = new(1, 1, 1, 0), MovePointColor = new(1, 0, 0, Opacity), DiePointColor = new(0, 0, 1, Opacity);

    public bool MoveOrDie;
    int heroCount;

    public int HeroCount => heroCount;

    public void AddHeroCount(int increment) => heroCount += increment;

    public void UpdateColor(Colour colour)
    {
        if (Object.Get<MeshView>()?.Material.Live() is { } shared) shared.Colour = colour;
    }

    public void Reset()
    {
        heroCount = 0;
        UpdateColor(DefaultColor);
        (MovePointColor, DiePointColor) = (MovePointColor.WithAlpha(Opacity), DiePointColor.WithAlpha(Opacity));
    }
}

/// <summary>Marks the parent object of the tiles that count heroes, see <see cref="MapPointBlock"/>.</summary>
public sealed class MapPointLayerEditor : SceneComponent;
