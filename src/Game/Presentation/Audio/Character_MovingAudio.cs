using Wendar;

namespace DravGame;

/// <summary>On the model of a character: its steps are heard.</summary>
public sealed class Character_MovingAudio : SceneComponent, ILogicCharHandler
{
    /// <summary>The skin's own where the model says nothing.</summary>
    public string defAudioPath = "";

    SceneObject soundTarget = null!;

    public override void OnFirstFrame() => soundTarget = Object;

    public void OnLogicCharInitComplete(Character c)
    {
        if (defAudioPath.Length == 0) defAudioPath = c.Info.SkinInfo?.FootStep ?? "";
    }

    public void OnFootDown()
    {
        if (defAudioPath.Length > 0) SoundAdaptor.PlayMoment(defAudioPath, soundTarget.Placement);
    }
}
