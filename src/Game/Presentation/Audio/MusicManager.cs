using Engine.Sounds;
using Wendar;

namespace DravGame.Framework;

/// <summary>Plays music and controls the volume of all sounds and the position of the listener. One for the whole run.</summary>
public sealed partial class MusicManager : SceneComponent
{
    public enum eAudioType { AT_BGM, AT_SE, AT_COUNT }

    /// <summary>Factor for all volumes while a match is loaded and caught up with.</summary>
    const float Silence = 0.001f;

    /// <summary>Volumes in the settings of a new player, from 0 to 1: first that of music, then that of sounds.</summary>
    [NotSaved] public float[] DefaultVolume = [0.25f, 0.5f];

    [NotSaved] public bool[] m_bMute = [false, false];

    readonly float[] volume = [1, 1];
    BgmMgr bgmMgr = null!;
    SeMgr seMgr = null!;
    bool isDisabled;

    static MusicManager() => StaticState.OnReset(static () => Instance = null);

    public static MusicManager? Instance { get; private set; }

    public override void OnCreated()
    {
        Instance = this;
        Object.Add<SoundListener>();
        bgmMgr = new BgmMgr(Object);
        seMgr = new SeMgr(Object);
        // Frames may still wait when the match has ended. Its result is heard all the same.
        SoundPlayer.CatchesUp = static () => Lockstep.IsFarBehind && BattleEngine.Current is { State: BattleEngine.EState.Ready or BattleEngine.EState.Running };
    }

    public override void OnFrame() => seMgr.OnUpdate(Clock.FrameTime);

    public float GetVolume(eAudioType type) => GetVolume((int)type);
    public float GetVolume(int type) => IsKnown(type) ? volume[type] : 0;

    public void SetVolume(eAudioType type, float volume) => SetVolume((int)type, volume);

    /// <summary>Sets the volume of music or sounds. 0 mutes them.</summary>
    public void SetVolume(int type, float volume)
    {
        if (!IsKnown(type)) return;
        if (volume == this.volume[type]) return;
        this.volume[type] = volume;
        SetMute(type, volume == 0);
        SetBuses(type);
    }

    public bool GetMute(eAudioType type) => IsKnown((int)type) && m_bMute[(int)type];

    /// <summary>Silences everything while a battle is loaded and caught up with. The volumes that the player has set are kept.</summary>
    public void DisableVoice() => SetDisabled(true);

    /// <summary>Makes music and sounds audible again after a battle was loaded and caught up with.</summary>
    public void Restore() => SetDisabled(false);

    public void SetListenerPos(Vec3 position) => Placement.Position = position;

    public SoundEmitter GetStudioEmitter() => bgmMgr.GetStudioEventEmitter();

    /// <summary>
    /// Returns a sound player for a sound that has a position, loops, fades or must be stopped. Give it back with <see cref="ReleaseSePlayer"/>.
    /// </summary>
    public AudioCtrl CreateSePlayer() => seMgr.Spawn();

    public void ReleaseSePlayer(AudioCtrl? player)
    {
        if (player is not null) seMgr.UnSpawn(player);
    }

    public void UnSpawnAllSePlayer() => seMgr.UnSpawnAll();

    /// <param name="loop">Ignored, since the event of the music decides whether it loops.</param>
    public void PlayMusic(string? name, bool loop)
    {
        if (string.IsNullOrEmpty(name) || GetStudioEmitter().Live() is not { } music) return;
        music.Drop();
        music.Path = SoundAdaptor.EventPath(name);
        music.Play();
    }

    /// <summary>Sets a parameter of the current music. Music without this parameter ignores it.</summary>
    public void SetParameter(string paraName, float value) => GetStudioEmitter().Live()?.Instance?.SetParameter(paraName, value);

    void SetDisabled(bool isDisabled)
    {
        this.isDisabled = isDisabled;
        SetBuses((int)eAudioType.AT_BGM);
        SetBuses((int)eAudioType.AT_SE);
    }

    void SetBuses(int type)
    {
        float volume = isDisabled ? this.volume[type] * Silence : this.volume[type];
        if (type == (int)eAudioType.AT_BGM) bgmMgr.SetVolume(volume);
        else seMgr.SetVolume(volume);
    }

    void SetMute(int type, bool mute)
    {
        if (m_bMute[type] == mute) return;
        m_bMute[type] = mute;
        if (type == (int)eAudioType.AT_BGM) bgmMgr.Mute(mute);
        else seMgr.Mute(mute);
    }

    static bool IsKnown(int type)
    {
        if (type is 0 or 1) return true;
        MDebug.LogError("Out of range!");
        return false;
    }
}

/// <summary>Plays one piece of music at a time.</summary>
public sealed class BgmMgr
{
    readonly SoundEmitter sceneEventEmitter;

    public BgmMgr(SceneObject root)
    {
        var music = new SceneObject("BGM");
        music.Placement.SetParent(root.Placement, false);
        sceneEventEmitter = music.Add<SoundEmitter>();
        sceneEventEmitter.HasPlace = false;
    }

    public SoundEmitter GetStudioEventEmitter() => sceneEventEmitter;

    public void SetVolume(float volume) => SoundAdaptor.SetBuses(volume, "vca:/Migrate_Music", "vca:/BGM");
    public void Mute(bool mute) => SetVolume(mute ? 0 : 1);
}
