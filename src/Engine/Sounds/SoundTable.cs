using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using Engine.Content;

namespace Engine.Sounds;

/// <summary>One note of a sound: it rises, holds and fades while its pitch glides.</summary>
internal sealed record Tone
{
    /// <summary>sine, triangle, square, saw or noise.</summary>
    public string Wave { get; init; } = "sine";

    /// <summary>Seconds: when it begins, and how long each part lasts.</summary>
    public float At { get; init; }
    public float Attack { get; init; } = 0.004f;
    public float Hold { get; init; }
    public float Decay { get; init; } = 0.15f;

    /// <summary>Hertz. Without an end it keeps its pitch.</summary>
    public float From { get; init; } = 440;
    public float? To { get; init; }

    public float Gain { get; init; } = 0.5f;

    /// <summary>Hertz above which it is muffled; 0 is nowhere.</summary>
    public float LowPass { get; init; }

    public float End => At + Attack + Hold + Decay;
}

/// <summary>A tune of several parts. Each sign is half a beat: a note, "-" to hold it, "." for silence.</summary>
internal sealed record Song
{
    /// <summary>A minute.</summary>
    public float Beats { get; init; } = 110;
    public SongPart[] Parts { get; init; } = [];

    public float HalfBeat => 30 / Beats;

    /// <summary>As long as its longest part; shorter ones are repeated.</summary>
    public int Length => Parts.Length == 0 ? 0 : Parts.Max(part => part.Signs.Length);
}

/// <summary>Notes as "C4", "F#3"; drums as "k", "s" and "h".</summary>
internal sealed record SongPart
{
    public string Notes { get; init; } = "";
    public string Wave { get; init; } = "triangle";
    public float Gain { get; init; } = 0.2f;
    public float Attack { get; init; } = 0.012f;
    public float Decay { get; init; } = 0.2f;
    public float LowPass { get; init; }

    public string[] Signs => Notes.Split((char[])[' ', '|'], System.StringSplitOptions.RemoveEmptyEntries);
}

internal sealed record SoundLayer
{
    /// <summary>Of a recipe or a song.</summary>
    public string Wave { get; init; } = "";
    public float Volume { get; init; } = 1;

    /// <summary>A parameter of the instance, 0 to 1, by which this layer is loud.</summary>
    public string? By { get; init; }

    /// <summary>Heard only while the parameter has this value: one layer for each kind of floor.</summary>
    public int? Is { get; init; }
}

internal sealed record SoundEvent
{
    /// <summary>One layer in short.</summary>
    public string? Wave { get; init; }
    public SoundLayer[] Layers { get; init; } = [];
    public float Volume { get; init; } = 1;
    public bool Loop { get; init; }
    public string Bus { get; init; } = "vca:/SFX";

    /// <summary>So far its pitch strays each time, as a share.</summary>
    public float Stray { get; init; }

    /// <summary>Units from the listener at which a sound that has a place is no longer heard.</summary>
    public float Reach { get; init; } = 35;

    public SoundLayer[] All => Wave is null ? Layers : [new SoundLayer { Wave = Wave }, .. Layers];
}

/// <summary>All sounds: recipes for their waves, and the events that games ask for by path.</summary>
internal sealed record SoundTable
{
    static readonly JsonSerializerOptions reading = new()
    {
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = System.Text.Json.Serialization.JsonUnmappedMemberHandling.Disallow,
    };

    public Dictionary<string, Tone[]> Waves { get; init; } = new();
    public Dictionary<string, Song> Songs { get; init; } = new();
    public Dictionary<string, SoundEvent> Events { get; init; } = new();

    public static SoundTable Load()
    {
        const string name = "sounds/events.json";
        if (Store.Load<TextAsset>(name) is not { } file) return new SoundTable();
        try
        {
            return JsonSerializer.Deserialize<SoundTable>(file.Text, reading) ?? new SoundTable();
        }
        catch (JsonException mistake)
        {
            Log.Error($"{name}: {mistake.Message}");
            return new SoundTable();
        }
    }

    public float LengthOf(string wave) =>
        Waves.TryGetValue(wave, out var tones) ? tones.Length == 0 ? 0 : tones.Max(tone => tone.End)
        : Songs.TryGetValue(wave, out var song) ? song.Length * song.HalfBeat : 0;
}
