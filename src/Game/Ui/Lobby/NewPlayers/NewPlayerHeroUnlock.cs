namespace DravGame;

/// <summary>Tells the panel's script whom a new player has got to know.</summary>
public sealed class NewPlayerHeroUnlock : SceneComponent
{
    public int HeroID;
}
