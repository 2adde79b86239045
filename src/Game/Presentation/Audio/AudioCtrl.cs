using Engine.Sounds;
using Wendar;

namespace DravGame.Framework;

/// <summary>Plays one sound at a time, with its own position and volume.</summary>
public sealed class AudioCtrl
{
    public delegate void EventHandler();

    /// <summary>Value for the start or end volume of a fade that means the volume that was set last.</summary>
    const float OwnVolume = -1;

    readonly SoundEmitter? eventEmitter;
    readonly TimerMgr timerMgr = new();
    float volume = 1, envVolume = 1;

    public AudioCtrl(SceneObject place) : this(place.Add<SoundEmitter>()) { }

    public AudioCtrl(SoundEmitter? emitter) => eventEmitter = emitter;

    SoundEmitter? Emitter => eventEmitter.Live();

    /// <summary>Volume of the sound. The value that is read includes the factor <see cref="EnvVolume"/>; the value that is set does not.</summary>
    public float Volume
    {
        get => volume * envVolume;
        set
        {
            volume = value;
            ApplyVolume();
        }
    }

    public float EnvVolume
    {
        get => envVolume;
        set
        {
            envVolume = value;
            ApplyVolume();
        }
    }

    /// <summary>Plays a sound. Silent while the client catches up with a match.</summary>
    public SoundEmitter? PlaySoundEvent(string name)
    {
        if (LockstepManager.GetLockstepState() == LockstepState.Reconnect) return eventEmitter;
        SetAudioClip(name);
        ApplyVolume();
        Emitter?.Play();
        return eventEmitter;
    }

    public void SetAudioClip(string? name)
    {
        if (name is not null && Emitter is { } emitter) emitter.Path = SoundAdaptor.EventPath(name);
    }

    public void SetAudioPos(SceneObject place)
    {
        if (Emitter is { } emitter) emitter.Placement.Position = place.Placement.Position;
        else MDebug.LogError("m_kEventEmitter == null");
    }

    /// <summary>Does nothing, since the event of the sound decides whether it loops.</summary>
    public void SetLoop(bool loop)
    {
        if (Emitter is null) MDebug.LogError("SetLoop m_kEventEmitter == null");
    }

    /// <summary>Mutes the sound until the next sound is played or a volume is set.</summary>
    public void Mute(bool mute)
    {
        if (Emitter is { } emitter) emitter.Volume = mute ? 0 : 1;
        else MDebug.LogError("Mute m_kEventEmitter == null");
    }

    /// <summary>Fades the sound out, and drops scheduled fades together with their callbacks.</summary>
    public void Stop()
    {
        timerMgr.Clear();
        if (Emitter is { } emitter) emitter.Stop(fades: true);
        else MDebug.LogError("m_kEventEmitter == null");
    }

    /// <param name="triggerTime">Seconds until the sound begins to fade.</param>
    /// <param name="onEnd">Called only after a fade to 0, which also ends the sound.</param>
    public void Fade(float from, float to, float triggerTime, float time, EventHandler? onEnd)
    {
        float start = from == OwnVolume ? volume : from, end = to == OwnVolume ? volume : to;
        var fade = new LerpTimer(triggerTime, time, time, progress =>
        {
            if (Emitter is { } emitter) emitter.Volume = (start + (end - start) * (float)progress!) * envVolume;
        });
        if (to == 0)
            fade.EventEnd = () =>
            {
                Emitter?.Stop();
                onEnd?.Invoke();
            };
        timerMgr.AddTimer(fade);
    }

    public void Release()
    {
        if (Emitter is not { } emitter) return;
        emitter.Path = "";
        emitter.Drop();
    }

    public void OnUpdate(float deltaTime)
    {
        if (Emitter is not null) timerMgr.OnUpdate(deltaTime);
    }

    void ApplyVolume()
    {
        if (Emitter is { } emitter) emitter.Volume = Volume;
    }
}
