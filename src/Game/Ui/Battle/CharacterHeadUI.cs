namespace DravGame;

/// <summary>The bar over a character's head.</summary>
public partial class CharacterHeadUI : SceneComponent
{
    /// <summary>Whose bar it is, as the viewer sees it.</summary>
    public enum TintType { Ally, TemateInIO, Enemy, Self, OBAlly, OBOrange, OBPurple }

    /// <summary>Shown while the player looks into the bag.</summary>
    [Saved] public SceneObject? hintViewBag;
}
