using System;
using System.Collections.Generic;

namespace Engine.Sounds;

/// <summary>One playing of an event. Released, it ends by itself and is then no longer valid.</summary>
public sealed class SoundInstance
{
    const float FadeSeconds = 0.5f;

    readonly SoundEvent? sound;
    readonly SoundLayer[] layers;
    readonly int[] voices;

    /// <summary>The value of the parameter that each layer depends on.</summary>
    readonly float[] parameters;

    readonly float length;
    float fade = 1, pitch = 1;
    bool isFading, isReleased;
    int startedIn;

    internal SoundInstance(string path, SoundEvent? sound)
    {
        Path = path;
        this.sound = sound;
        layers = sound?.All ?? [];
        voices = new int[layers.Length];
        parameters = new float[layers.Length];
        length = sound?.Seconds ?? 0;
    }

    public string Path { get; }

    /// <summary>True while there is such an event, and this has not ended after its release.</summary>
    public bool IsValid => sound is not null && !(isReleased && !IsPlaying);

    /// <summary>Begun and not ended; a pause does not end it.</summary>
    public bool IsPlaying { get; private set; }

    public bool IsPaused { get; set; }
    public float Volume { get; set; } = 1;

    /// <summary>Seconds since it began.</summary>
    public float Time { get; private set; }

    /// <summary>Heard from where this stands; from its last place, once it is gone.</summary>
    public Placement? On { get; set; }

    /// <summary>Heard from this point of the world; null is everywhere.</summary>
    public Vec3? Position { get; set; }

    /// <summary>From the beginning, whether it plays or not. Silent within the pause of its event.</summary>
    public void Start()
    {
        if (sound is null || isReleased) return;
        float sinceLast = Clock.GameTime - sound.StartedAt;
        if (sinceLast >= 0 && sinceLast < sound.Pause) return;
        sound.StartedAt = Clock.GameTime;
        startedIn = Clock.Frame;
        Time = 0;
        fade = 1;
        isFading = IsPaused = false;
        IsPlaying = true;
        pitch = sound.Pitch * (1 + Chance.Range(-sound.Stray, sound.Stray));
        for (int i = 0; i < voices.Length; i++) voices[i] = SoundPlayer.NewVoice();
        SoundPlayer.Join(this);
    }

    public void Stop(bool fades = false)
    {
        if (fades && IsPlaying && !IsPaused) isFading = true;
        else IsPlaying = false;
    }

    /// <summary>Nobody needs it any more once it has ended.</summary>
    public void Release() => isReleased = true;

    /// <summary>False where the event knows no such parameter.</summary>
    public bool SetParameter(string name, float value)
    {
        if (!IsValid) return false;
        bool isKnown = false;
        for (int i = 0; i < layers.Length; i++)
        {
            if (layers[i].By != name) continue;
            parameters[i] = value;
            isKnown = true;
        }
        return isKnown;
    }

    public float Parameter(string name) => Array.FindIndex(layers, layer => layer.By == name) is >= 0 and var i ? parameters[i] : 0;

    /// <summary>False once it has ended.</summary>
    internal bool Step(float seconds)
    {
        if (!IsPlaying) return false;
        if (IsPaused) return true;
        if (On is { IsDestroyed: false }) Position = On.Position;
        if (startedIn != Clock.Frame) Time += seconds * pitch;
        if (isFading) fade -= seconds / FadeSeconds;
        if (fade <= 0 || Time >= length && (!sound!.Loop || length <= 0)) IsPlaying = false;
        return IsPlaying;
    }

    internal void Write(List<Voice> frame)
    {
        float volume = Volume * sound!.Volume * fade * (SoundPlayer.Bus(sound.Bus)?.Volume ?? 1), pan = 0;
        if (Position is { } place && SoundListener.Current is { } listener)
        {
            Vec3 from = place - listener.Placement.Position;
            float near = MathF.Max(0, 1 - from.Length / sound.Reach);
            volume *= near * near;
            pan = Vec3.Dot(from, listener.Placement.Right) / (from.Length + 3) * 0.8f;
        }
        for (int i = 0; i < layers.Length; i++)
        {
            var layer = layers[i];
            if (SoundPlayer.WaveOf(layer.Wave) is not { } wave) continue;
            float set = layer.By is null ? 1 : parameters[i];
            float own = layer.Is is { } value ? (int)set == value ? 1 : 0 : Math.Clamp(set, 0, 1);
            frame.Add(new Voice(voices[i], wave, volume * layer.Volume * own, pan, pitch, sound.Loop, IsPaused));
        }
    }
}
