namespace DravGame;

/// <summary>The bar over a character's head.</summary>
public partial class CharacterHeadUI : SceneComponent
{
    /// <summary>Whose bar it is, as the viewer sees it.</summary>
    public enum TintType { Ally, TemateInIO, Enemy, Self, OBAlly, OBOrange, OBPurple }

    /// <summary>Shown while the player looks into the bag.</summary>
    [Saved] public SceneObject? hintViewBag;

    /// <summary>Belongs to this character from now on, and shows it as it is.</summary>
    public void ResetHeadUI(Character character) { }

    public void SetInGrassVisible(bool visible) { }
    public void Destory() { }
}
