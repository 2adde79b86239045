namespace DravGame.Framework;

/// <summary>Music, and the volumes of everything that sounds.</summary>
public partial class MusicManager : SceneComponent
{
    public enum eAudioType { AT_BGM, AT_SE, AT_COUNT }

    public void SetVolume(eAudioType type, float volume) { }

    /// <summary>Instead of what plays now.</summary>
    /// <param name="loop">The event itself tells whether it goes on.</param>
    public void PlayMusic(string name, bool loop) { }

    /// <summary>Turns everything down until it is brought back.</summary>
    public void DisableVoice() { }

    /// <summary>Brings back what was turned down while a battle was loading.</summary>
    public void Restore() { }
}
