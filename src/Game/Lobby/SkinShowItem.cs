namespace DravGame;

/// <summary>A card of the list of skins.</summary>
public sealed class SkinShowItem : SceneComponent
{
    static SkinShowItem() => Framework.StaticState.OnReset(static () => CurCenterIndex = 0);

    /// <summary>Which card stands in the middle.</summary>
    public static int CurCenterIndex { get; set; }

    public int ownerIndex;
}
