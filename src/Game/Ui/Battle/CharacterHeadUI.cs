namespace DravGame;

/// <summary>The bar over a character's head.</summary>
public partial class CharacterHeadUI : SceneComponent
{
    /// <summary>Shown while the player looks into the bag.</summary>
    [Saved] public SceneObject? hintViewBag;
}
