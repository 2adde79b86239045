using System;
using System.Collections.Generic;
using System.IO;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Threading;
using Engine.Sounds;
using Raylib_cs;
using Wave = Engine.Sounds.Wave;

namespace Desktop;

/// <summary>
/// Mixes the sounds that play in the current frame. The sound device asks for samples on a thread of its own. Without a device there is
/// silence.
/// </summary>
sealed unsafe class Speaker : IDisposable
{
    sealed class Playing
    {
        public Voice Voice;
        public double At;
        public float Left, Right;

        /// <summary>Number of frames since the sound ended; 0 while it goes on.</summary>
        public int Ended;
    }

    /// <summary>Frames after which an ended sound is dropped even if the device has not faded it out, as when the device was unplugged.</summary>
    const int LongestFade = 100;

    static readonly List<Playing> playing = new();

    public Speaker()
    {
        if (!MayHaveDevice) return;
        Raylib.InitAudioDevice();
        HasDevice = Raylib.IsAudioDeviceReady();
        if (!HasDevice) return;
        var stream = Raylib.LoadAudioStream(Wave.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    /// <summary>Whether there is a sound device. Without one no waveforms need to be made.</summary>
    public bool HasDevice { get; }

    /// <summary>False if there cannot be a sound device: a search for one would fill the terminal with error messages.</summary>
    static bool MayHaveDevice => !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd")
        || Environment.GetEnvironmentVariable("PULSE_SERVER") is not null
        || Environment.GetEnvironmentVariable("ALSA_CONFIG_PATH") is not null;

    public void Play(SoundFrame sounds)
    {
        if (!HasDevice) return;
        lock (playing)
        {
            foreach (var known in playing) known.Ended++;
            foreach (var voice in sounds.Voices)
            {
                var known = playing.Find(p => p.Voice.Id == voice.Id);
                if (known is null) playing.Add(known = new Playing());
                known.Voice = voice;
                known.Ended = 0;
            }
            playing.RemoveAll(static p => p.Ended > LongestFade);
        }
    }

    public void Dispose()
    {
        if (!HasDevice) return;
        // Music that is cut off clicks: the device gets the time to fade it out.
        Play(new SoundFrame());
        Thread.Sleep(50);
        Raylib.CloseAudioDevice();
        playing.Clear();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames)
    {
        var into = new Span<float>(buffer, (int)frames * 2);
        into.Clear();
        lock (playing)
        {
            foreach (var voice in playing) Add(voice, into);
            playing.RemoveAll(static p => p is { Ended: > 0, Left: 0, Right: 0 });
        }
        foreach (ref float sample in into) sample = Bend(sample);
    }

    /// <summary>
    /// Bends loud peaks, so that they are not cut off when many sounds play at once. The sound library reduces each stream to 0.6875 of its
    /// volume, which leaves room above 1.
    /// </summary>
    static float Bend(float sample)
    {
        const float straight = 1, rest = 0.29f;
        float loud = MathF.Abs(sample);
        return loud <= straight ? sample : MathF.CopySign(straight + rest * MathF.Tanh((loud - straight) / rest), sample);
    }

    /// <summary>Adds a playing sound to the buffer. Its volume changes gradually from one call to the next, so that nothing clicks.</summary>
    static void Add(Playing one, Span<float> into)
    {
        var voice = one.Voice;
        float[] samples = voice.Wave.Samples;
        float volume = one.Ended == 0 && !voice.IsPaused ? voice.Volume : 0;
        float left = volume * Math.Min(1, 1 - voice.Pan), right = volume * Math.Min(1, 1 + voice.Pan);
        // A new sound has its full volume at once: a gradual start would take the edge off short sounds.
        if (one.At == 0) (one.Left, one.Right) = (left, right);
        float stepLeft = (left - one.Left) * 2 / into.Length, stepRight = (right - one.Right) * 2 / into.Length;
        bool isStill = voice.IsPaused && one is { Left: 0, Right: 0 };
        for (int i = 0; i < into.Length && !isStill; i += 2)
        {
            if (one.At >= samples.Length)
            {
                if (!voice.IsLooped || samples.Length == 0) break;
                one.At -= samples.Length;
            }
            int at = (int)one.At;
            float next = at + 1 < samples.Length ? samples[at + 1] : voice.IsLooped ? samples[0] : 0;
            float sample = samples[at] + (next - samples[at]) * (float)(one.At - at);
            into[i] += sample * (one.Left += stepLeft);
            into[i + 1] += sample * (one.Right += stepRight);
            one.At += voice.Pitch;
        }
        (one.Left, one.Right) = (left, right);
    }
}
