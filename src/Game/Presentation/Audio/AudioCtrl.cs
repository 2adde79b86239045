using System;
using Engine.Scripting;
using Engine.Sounds;
using Wendar;

namespace DravGame.Framework;

/// <summary>Plays one sound after the other, from a place, with a volume of its own.</summary>
[ToScripts]
public sealed class AudioCtrl
{
    public delegate void EventHandler();

    /// <summary>In a fade it stands for the player's own volume.</summary>
    const float OwnVolume = -1;

    readonly SoundEmitter? m_kEventEmitter;
    readonly TimerMgr m_kTimerMgr = new();
    float m_fVolume = 1, m_fEnvVolume = 1;

    public AudioCtrl(SceneObject place) : this(place.Add<SoundEmitter>()) { }

    public AudioCtrl(SoundEmitter? emitter) => m_kEventEmitter = emitter;

    SoundEmitter? Emitter => m_kEventEmitter.Live();

    /// <summary>Reads what is heard, sets the player's own.</summary>
    public float Volume
    {
        get => m_fVolume * m_fEnvVolume;
        set
        {
            m_fVolume = value;
            ApplyVolume();
        }
    }

    public float EnvVolume
    {
        get => m_fEnvVolume;
        set
        {
            m_fEnvVolume = value;
            ApplyVolume();
        }
    }

    /// <summary>Silent while the client catches up with a match.</summary>
    public SoundEmitter? PlaySoundEvent(string name)
    {
        if (LockstepManager.GetLockstepState() == LockstepState.Reconnect) return m_kEventEmitter;
        SetAudioClip(name);
        ApplyVolume();
        Emitter?.Play();
        return m_kEventEmitter;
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
        m_kTimerMgr.Clear();
        if (Emitter is { } emitter) emitter.Stop(fades: true);
        else MDebug.LogError("m_kEventEmitter == null");
    }

    /// <param name="triggerTime">Seconds until it begins.</param>
    /// <param name="onEnd">Called only when it fades to 0, which also ends the sound.</param>
    public void Fade(float from, float to, float triggerTime, float time, EventHandler? onEnd)
    {
        float start = from == OwnVolume ? m_fVolume : from, end = to == OwnVolume ? m_fVolume : to;
        var fade = new LerpTimer(triggerTime, time, time, progress =>
        {
            if (Emitter is { } emitter) emitter.Volume = (start + (end - start) * (float)progress!) * m_fEnvVolume;
        });
        if (to == 0)
            fade.EventEnd = () =>
            {
                Emitter?.Stop();
                onEnd?.Invoke();
            };
        m_kTimerMgr.AddTimer(fade);
    }

    public void Release()
    {
        if (Emitter is not { } emitter) return;
        emitter.Path = "";
        emitter.Drop();
    }

    public void OnUpdate(float deltaTime)
    {
        if (Emitter is not null) m_kTimerMgr.OnUpdate(deltaTime);
    }

    void ApplyVolume()
    {
        if (Emitter is { } emitter) emitter.Volume = Volume;
    }
}
