using System;
using System.Collections.Generic;
using Engine.Content;

namespace Engine.Motion;

/// <summary>
/// An animation of an object and its children: keyed curves for their members, and events. Several players may share a clip.
/// <code>
/// &lt;Clip seconds="0.5"&gt;
///   &lt;Tracks path="Wing" member="position" keys="0: 0 0 0, 0.5: 0 3 0" ease="InOut"/&gt;
///   &lt;Events time="0.1" method="PlaySound" number="2"/&gt;
/// &lt;/Clip&gt;
/// </code>
/// </summary>
public sealed class Clip : Asset
{
    [Saved] internal List<ClipTrack> Tracks = new();
    [Saved] List<ClipEvent> events = new();
    [Saved] float seconds;

    /// <summary>True when the clip starts again at its end.</summary>
    [field: Saved] public bool IsLooped { get; set; }

    public IReadOnlyList<ClipEvent> Events => events;

    /// <summary>Length of the clip in seconds: up to the last key or event, unless the clip's data gives another.</summary>
    public float Seconds
    {
        get
        {
            if (seconds > 0) return seconds;
            foreach (var track in Tracks) seconds = Math.Max(seconds, track.Keys.Seconds);
            foreach (var call in events) seconds = Math.Max(seconds, call.Time);
            return seconds;
        }
    }

    /// <summary>Adds an event that calls a method, with a number, on the components of the object that plays the clip.</summary>
    public void AddEvent(float time, string method, float number = 0) =>
        events.Add(new ClipEvent { Time = time, Method = method, Number = number });
}

[Saved]
public sealed class ClipEvent
{
    public float Time;
    public string Method = "";
    public float Number;
}

[Saved]
internal sealed class ClipTrack
{
    /// <summary>Path from the object that plays the clip to the animated child; empty for the object itself.</summary>
    public string Path = "";
    public string Member = "";
    public Keys Keys;

    /// <summary>How the animated value changes between two keys.</summary>
    public Ease Ease;
}

/// <summary>The keys of a track: times in seconds, in ascending order, each with a value.</summary>
internal readonly struct Keys((float Time, Amount Value)[] keys)
{
    readonly (float Time, Amount Value)[]? keys = keys;

    public float Seconds => keys is [.., var last] ? last.Time : 0;

    /// <summary>Parses keys such as "0: 1 2 3, 0.5: 4 5 6": time in seconds and value of each.</summary>
    public static Keys Parse(string text)
    {
        var keys = Array.ConvertAll(text.Split(',', StringSplitOptions.RemoveEmptyEntries), key =>
        {
            string[] parts = key.Split(':');
            if (parts.Length != 2) throw new FormatException($"has no time and value: {key.Trim()}");
            return (Time: Values.Numbers(parts[0], 1)[0], Value: Amount.Parse(parts[1]));
        });
        for (int i = 1; i < keys.Length; i++)
            if (keys[i].Time < keys[i - 1].Time) throw new FormatException("are not in the order of time");
        return new Keys(keys);
    }

    public Amount At(float time, Ease ease)
    {
        if (keys is not { Length: > 0 }) return default;
        int next = 0;
        while (next < keys.Length && keys[next].Time <= time) next++;
        if (next == 0) return keys[0].Value;
        if (next == keys.Length) return keys[^1].Value;
        var (start, from) = keys[next - 1];
        var (end, to) = keys[next];
        return Amount.Between(from, to, ease.At((time - start) / (end - start)));
    }
}
