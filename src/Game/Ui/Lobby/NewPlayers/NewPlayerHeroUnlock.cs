namespace DravGame;

/// <summary>Tells the panel's script which hero a new player has met.</summary>
public sealed class NewPlayerHeroUnlock : SceneComponent
{
    public int HeroID;
}
