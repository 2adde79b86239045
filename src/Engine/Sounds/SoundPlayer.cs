using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Threading.Tasks;

namespace Engine.Sounds;

/// <summary>A group of sounds with a common volume.</summary>
public sealed class SoundBus
{
    public float Volume { get; set; } = 1;
}

/// <summary>
/// Plays sounds by the paths of their events. An unknown path is silent and never fails. All sounds last as long as the table
/// says, so they end at the same time with and without a loudspeaker.
/// </summary>
public static class SoundPlayer
{
    static readonly List<SoundInstance> playing = new();
    static readonly Dictionary<string, SoundBus> buses = new();
    static readonly Dictionary<string, Wave?> waves = new();

    /// <summary>Samples that background threads have finished and the main thread has not taken yet.</summary>
    static ConcurrentDictionary<string, float[]> made = new();
    static readonly HashSet<string> missed = new();
    static SoundTable? table;
    static bool isHeard;
    static int lastVoice;

    /// <summary>Raised with the path and "start" or "end" for each sound, so that tests can follow them without a loudspeaker.</summary>
    internal static event Action<string, string>? Told;

    /// <summary>
    /// Returns whether the game only catches up with what has long happened. Meanwhile, sounds that end by themselves do not start. Loops do, since they go on
    /// afterwards, and end without fading. Null for a game that never catches up.
    /// </summary>
    public static Func<bool>? CatchesUp { get; set; }

    internal static bool IsCatchingUp => CatchesUp?.Invoke() == true;

    static SoundTable Table => table ??= SoundTable.Load([]);

    /// <summary>Plays a sound to its end, equally loud everywhere or at an object.</summary>
    public static void Once(string path, Placement? on = null)
    {
        var instance = Start(path);
        instance.On = on;
        instance.Release();
    }

    /// <summary>Starts a sound. The result is never null; for an unknown event it is not valid.</summary>
    public static SoundInstance Start(string path)
    {
        var instance = Make(path);
        instance.Start();
        return instance;
    }

    /// <summary>Makes a sound that can be started later.</summary>
    public static SoundInstance Make(string path)
    {
        path ??= "";
        if (Table.Events.TryGetValue(path, out var found)) return new SoundInstance(path, found);
        if (path.Length > 0 && missed.Add(path)) Log.Warning($"There is no sound {path}");
        return new SoundInstance(path, null);
    }

    /// <summary>Reads all sound files again, and additional ones whose sounds replace those of the same name. Sounds that are playing go on.</summary>
    /// <exception cref="IOException">One of the files cannot be read.</exception>
    public static void Reload(IEnumerable<string> news)
    {
        table = SoundTable.Load(news);
        waves.Clear();
        made = new ConcurrentDictionary<string, float[]>();
        missed.Clear();
    }

    public static void StopAll(bool fades = false)
    {
        foreach (var instance in playing) instance.Stop(fades);
    }

    /// <summary>Returns the group of sounds with that path, to set their volume; null if the path does not begin with "vca:/".</summary>
    public static SoundBus? Bus(string path)
    {
        if (path?.StartsWith("vca:/") != true) return null;
        if (!buses.TryGetValue(path, out var bus)) buses[path] = bus = new SoundBus();
        return bus;
    }

    internal static void Reset(bool isHeard)
    {
        SoundPlayer.isHeard = isHeard;
        SoundListener.Forget();
        playing.Clear();
        buses.Clear();
        waves.Clear();
        made = new ConcurrentDictionary<string, float[]>();
        missed.Clear();
        table = null;
        Told = null;
        CatchesUp = null;
    }

    internal static int NewVoice() => ++lastVoice;

    internal static void Join(SoundInstance instance)
    {
        if (!playing.Contains(instance)) playing.Add(instance);
        Told?.Invoke(instance.Path, "start");
    }

    /// <summary>Advances all sounds, and lists those that are heard now for the back end.</summary>
    internal static void Fill(SoundFrame frame)
    {
        frame.Voices.Clear();
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            if (playing[i].Step(Clock.RealFrameTime)) continue;
            Told?.Invoke(playing[i].Path, "end");
            playing.RemoveAt(i);
        }
        if (!isHeard) return;
        for (int i = 0; i < playing.Count; i++) playing[i].Write(frame.Voices);
    }

    /// <summary>Returns the samples that were computed from a song or from a recipe of tones; null while a background thread still computes them.</summary>
    internal static Wave? WaveOf(string name)
    {
        if (waves.TryGetValue(name, out var wave))
            return wave ?? (made.TryRemove(name, out float[]? samples) ? waves[name] = new Wave(name, samples) : null);
        waves[name] = null;
        var from = Table;
        var into = made;
        Task.Run(() =>
        {
            try { into[name] = Synthesiser.Make(name, from); }
            catch (Exception failure)
            {
                Log.Error($"Sound {name}: {failure.Message}");
                // Silence, so that the other layers of the sound are heard.
                into[name] = [];
            }
        });
        return null;
    }
}
