using Engine.Motion;

namespace DravGame;

// Animations and sounds of a door.
public sealed partial class TrigDoorAreaActor
{
    public enum SoundType { Open, Close, Light }

    public enum AnimState { Idle, Open, Close }

    static readonly int[] soundCues = [10000011, 10000010, 10000025];
    static readonly string[] clips = ["Door_Idle", "Door_Kai", "Door_Guan"];

    CmtMgr? cues;
    AnimState shown;

    public void Init()
    {
        cues = new CmtMgr();
        if (!PoolManager.PreLoadSceneObj) return;
        foreach (int cue in soundCues) CmtMgr.Preload(cue, 0, 4, 0);
    }

    public void PlayAnim(AnimState state)
    {
        shown = state;
        Object.Get<ClipPlayer>()?.Play(clips[(int)state]);
    }

    public void PrePlayOpenAnim() => PlayAnim(AnimState.Open);
    public void PrePlayCloseAnim() => PlayAnim(AnimState.Close);

    /// <summary>Moves the door, unless it has begun to move already.</summary>
    void Swing(bool isOpen)
    {
        AnimState next = isOpen ? AnimState.Open : AnimState.Close;
        if (shown != next) PlayAnim(next);
    }

    /// <summary>Plays a sound of the door. Called by the door's clips.</summary>
    /// <param name="soundType">Number of the sound in <see cref="SoundType"/>.</param>
    public void PlaySound(int soundType) => cues?.PlayCMT(soundCues[soundType], new CinematicInfo { Target = Object }, 0);
}
