namespace DravGame.Framework;

/// <summary>Music, and the volumes of everything that sounds.</summary>
public partial class MusicManager : SceneComponent
{
    /// <summary>Brings back what was turned down while a battle was loading.</summary>
    public void Restore() { }
}
