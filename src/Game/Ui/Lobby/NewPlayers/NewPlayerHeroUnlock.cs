namespace DravGame;

/// <summary>Tells the panel's script which hero the player has got in the first lesson.</summary>
public sealed class NewPlayerHeroUnlock : SceneComponent
{
    public int HeroID;
}
