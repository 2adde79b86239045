using System;
using Engine.Sounds;
using Wendar;

namespace DravGame.Framework;

/// <summary>Plays one sound after the other, from a place, with a volume of its own.</summary>
public sealed class AudioCtrl
{
    public delegate void EventHandler();

    /// <summary>In a fade it stands for the player's own volume.</summary>
    const float OwnVolume = -1;

    readonly SoundEmitter? kEventEmitter;
    readonly TimerMgr kTimerMgr = new();
    float fVolume = 1, fEnvVolume = 1;

    public AudioCtrl(SceneObject place) : this(place.Add<SoundEmitter>()) { }

    public AudioCtrl(SoundEmitter? emitter) => kEventEmitter = emitter;

    SoundEmitter? Emitter => kEventEmitter.Live();

    /// <summary>Reads what is heard, sets the player's own.</summary>
    public float Volume
    {
        get => fVolume * fEnvVolume;
        set
        {
            fVolume = value;
            ApplyVolume();
        }
    }

    public float EnvVolume
    {
        get => fEnvVolume;
        set
        {
            fEnvVolume = value;
            ApplyVolume();
        }
    }

    /// <summary>Silent while the client catches up with a match.</summary>
    public SoundEmitter? PlaySoundEvent(string name)
    {
        if (LockstepManager.GetLockstepState() == LockstepState.Reconnect) return kEventEmitter;
        SetAudioClip(name);
        ApplyVolume();
        Emitter?.Play();
        return kEventEmitter;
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

    /// <summary>Whether a sound goes on is told by its event.</summary>
    public void SetLoop(bool loop)
    {
        if (Emitter is null) MDebug.LogError("SetLoop m_kEventEmitter == null");
    }

    /// <summary>Until the next sound or volume.</summary>
    public void Mute(bool mute)
    {
        if (Emitter is { } emitter) emitter.Volume = mute ? 0 : 1;
        else MDebug.LogError("Mute m_kEventEmitter == null");
    }

    /// <summary>Drops its fades, and what should follow on them.</summary>
    public void Stop()
    {
        kTimerMgr.Clear();
        if (Emitter is { } emitter) emitter.Stop(fades: true);
        else MDebug.LogError("m_kEventEmitter == null");
    }

    /// <param name="triggerTime">Seconds until it begins.</param>
    /// <param name="onEnd">Called only when it fades to 0, which also ends the sound.</param>
    public void Fade(float from, float to, float triggerTime, float time, EventHandler? onEnd)
    {
        float start = from == OwnVolume ? fVolume : from, end = to == OwnVolume ? fVolume : to;
        var fade = new LerpTimer(triggerTime, time, time, progress =>
        {
            if (Emitter is { } emitter) emitter.Volume = (start + (end - start) * (float)progress!) * fEnvVolume;
        });
        if (to == 0)
            fade.EventEnd = () =>
            {
                Emitter?.Stop();
                onEnd?.Invoke();
            };
        kTimerMgr.AddTimer(fade);
    }

    public void Release()
    {
        if (Emitter is not { } emitter) return;
        emitter.Path = "";
        emitter.Drop();
    }

    public void OnUpdate(float deltaTime)
    {
        if (Emitter is not null) kTimerMgr.OnUpdate(deltaTime);
    }

    void ApplyVolume()
    {
        if (Emitter is { } emitter) emitter.Volume = Volume;
    }
}
