using System;
using System.Collections.Generic;

namespace Engine.Sounds;

/// <summary>One playback of a sound event. It can be used until <see cref="Release"/> has been called and the sound has ended.</summary>
public sealed class SoundInstance
{
    const float FadeSeconds = 0.5f;

    readonly SoundEvent? sound;
    readonly SoundLayer[] layers;
    readonly int[] voices;

    /// <summary>For each layer of the sound, the value of the parameter that controls it.</summary>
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

    /// <summary>False if the sound table has no such sound, or if the sound was released and has ended.</summary>
    public bool IsValid => sound is not null && !(isReleased && !IsPlaying);

    /// <summary>True from the start of the sound to its end, also during a pause.</summary>
    public bool IsPlaying { get; private set; }

    public bool IsPaused { get; set; }
    public float Volume { get; set; } = 1;

    /// <summary>Seconds of the sound that have been played since its start.</summary>
    public float Time { get; private set; }

    /// <summary>The object at which the sound is heard; once it is destroyed, its last position counts.</summary>
    public Placement? On { get; set; }

    /// <summary>Point in the world at which the sound is heard; null if it is equally loud everywhere.</summary>
    public Vec3? Position { get; set; }

    /// <summary>
    /// Starts the sound from its beginning, even if it plays already. Does nothing if the same sound event has only just been started, and nothing for a sound
    /// that ends by itself while the game catches up.
    /// </summary>
    public void Start()
    {
        if (sound is null || isReleased || !sound.Loop && SoundPlayer.IsCatchingUp) return;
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
        if (fades && IsPlaying && !IsPaused && !SoundPlayer.IsCatchingUp) isFading = true;
        else IsPlaying = false;
    }

    /// <summary>Makes the sound invalid as soon as it has ended. Called when nobody will start it again.</summary>
    public void Release() => isReleased = true;

    /// <summary>Sets a parameter of the sound by name; false if the sound has no such parameter.</summary>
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

    /// <summary>Advances the sound; false once it has ended.</summary>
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
        // The layers begin together, once all have been computed: a tune would otherwise be out of time with its drums.
        int ready = 0;
        foreach (var layer in layers)
            if (SoundPlayer.WaveOf(layer.Wave) is not null) ready++;
        if (ready < layers.Length) return;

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
            float set = layer.By is null ? 1 : parameters[i];
            float own = layer.Is is { } value ? (int)set == value ? 1 : 0 : Math.Clamp(set, 0, 1);
            frame.Add(new Voice(voices[i], SoundPlayer.WaveOf(layer.Wave)!, volume * layer.Volume * own, pan, pitch, sound.Loop, IsPaused));
        }
    }
}
