using Engine.Sounds;

namespace DravGame;

/// <summary>Plays the footsteps of a character. Belongs on the model.</summary>
public sealed class Character_MovingAudio : SceneComponent, ILogicCharHandler
{
    /// <summary>Sound of a footstep. If empty, that of the skin is used.</summary>
    public string defAudioPath = "";

    SceneObject soundTarget = null!;

    public override void OnFirstFrame() => soundTarget = Object;

    public void OnLogicCharInitComplete(Character c)
    {
        if (defAudioPath.Length == 0) defAudioPath = c.Info.SkinInfo?.FootStep ?? "";
    }

    public void OnFootDown()
    {
        if (defAudioPath.Length > 0) SoundPlayer.Once(defAudioPath, soundTarget.Placement);
    }
}
