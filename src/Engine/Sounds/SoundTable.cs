using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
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
    /// <summary>Beats a minute.</summary>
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

    public string[] Signs => Notes.Split((char[])[' ', '|'], StringSplitOptions.RemoveEmptyEntries);
}

internal sealed record SoundLayer
{
    /// <summary>Name of a recipe or a song.</summary>
    public string Wave { get; init; } = "";
    public float Volume { get; init; } = 1;

    /// <summary>A parameter of the instance, 0 to 1, by which this layer is loud.</summary>
    public string? By { get; init; }

    /// <summary>Heard only while the parameter has this value: one layer for each kind of floor.</summary>
    public int? Is { get; init; }
}

internal sealed record SoundEvent
{
    /// <summary>Short form for an event with a single layer.</summary>
    public string? Wave { get; init; }
    public SoundLayer[] Layers { get; init; } = [];
    public float Volume { get; init; } = 1;
    public bool Loop { get; init; }
    public string Bus { get; init; } = "vca:/SFX";

    /// <summary>How fast it runs: 2 is an octave higher and half as long.</summary>
    public float Pitch { get; init; } = 1;

    /// <summary>Share by which the pitch varies at random each time.</summary>
    public float Stray { get; init; }

    /// <summary>Units from the listener at which a sound that has a place is no longer heard.</summary>
    public float Reach { get; init; } = 35;

    /// <summary>Seconds in which it is not started again: many small hits are heard as one.</summary>
    public float Pause { get; init; }

    /// <summary>By the game's clock.</summary>
    internal float StartedAt { get; set; } = float.NegativeInfinity;

    public SoundLayer[] All => all ??= Wave is null ? Layers : [new SoundLayer { Wave = Wave }, .. Layers];
    SoundLayer[]? all;

    /// <summary>Length of its longest layer.</summary>
    internal float Seconds { get; set; }

    /// <summary>File and line that tell of it.</summary>
    internal string Place { get; set; } = "";
}

/// <summary>All sounds, from all files of their folder: recipes for waves, and the events that games ask for by path.</summary>
internal sealed class SoundTable
{
    const string Folder = "sounds";

    static readonly JsonSerializerOptions reading = new()
    {
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        RespectNullableAnnotations = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    public readonly Dictionary<string, Tone[]> Waves = new();
    public readonly Dictionary<string, Song> Songs = new();
    public readonly Dictionary<string, SoundEvent> Events = new();

    /// <summary>The file that is being read.</summary>
    string source = "";

    /// <summary>What it tells takes the place of what was there.</summary>
    bool isNews;

    /// <summary>Each sound is read by itself, so a mistake costs only the one that has it.</summary>
    /// <param name="news">Paths of files that change what ships.</param>
    public static SoundTable Load(IEnumerable<string> news)
    {
        var table = new SoundTable();
        foreach (TextAsset file in Store.LoadAll<TextAsset>(Folder)) table.Read($"{Folder}/{file.Name}.json", Encoding.UTF8.GetBytes(file.Text));
        table.isNews = true;
        foreach (string file in news) table.Read(file, File.ReadAllBytes(file));
        foreach (var (path, sound) in table.Events)
            foreach (var layer in sound.All)
            {
                float seconds = table.LengthOf(layer.Wave);
                sound.Seconds = MathF.Max(sound.Seconds, seconds);
                if (seconds <= 0) Log.Error($"{sound.Place}: {path} has no wave \"{layer.Wave}\"");
            }
        return table;
    }

    public float LengthOf(string wave) =>
        Waves.TryGetValue(wave, out var tones) ? tones.Length == 0 ? 0 : tones.Max(tone => tone.End)
        : Songs.TryGetValue(wave, out var song) ? song.Length * song.HalfBeat : 0;

    void Read(string from, byte[] text)
    {
        source = from;
        try { Read(text); }
        catch (JsonException mistake) { Complain(1, "", mistake); }
    }

    void Read(byte[] text)
    {
        var reader = new Utf8JsonReader(text, new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        reader.Read();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            string kind = reader.GetString()!;
            reader.Read();
            while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
            {
                string name = reader.GetString()!;
                reader.Read();
                int start = (int)reader.TokenStartIndex;
                reader.Skip();
                try
                {
                    Add(kind, name, text.AsSpan(start, (int)reader.BytesConsumed - start));
                    if (kind == "events") Events[name].Place = $"{source}:{Line(text, start)}";
                }
                catch (JsonException mistake) { Complain(Line(text, start), name, mistake); }
            }
        }
    }

    void Add(string kind, string name, ReadOnlySpan<byte> text)
    {
        switch (kind)
        {
            case "waves": Add(Waves, name, text); break;
            case "songs": Add(Songs, name, text); break;
            case "events": Add(Events, name, text); break;
            default: throw new JsonException($"is among {kind}, not among waves, songs or events");
        }
    }

    /// <summary>All files that ship share their names.</summary>
    void Add<T>(Dictionary<string, T> into, string name, ReadOnlySpan<byte> text)
    {
        if (isNews) into[name] = Read<T>(text);
        else if (!into.TryAdd(name, Read<T>(text))) throw new JsonException("has the name of one before it");
    }

    static T Read<T>(ReadOnlySpan<byte> text) => JsonSerializer.Deserialize<T>(text, reading) ?? throw new JsonException("says nothing");

    /// <summary>The mistake counts its lines from the one where reading began.</summary>
    void Complain(long firstLine, string name, JsonException mistake)
    {
        string where = name + mistake.Path?.TrimStart('$'), what = mistake.Message.Split([" Path: ", " LineNumber: "], StringSplitOptions.None)[0];
        Log.Error($"{source}:{firstLine + (mistake.LineNumber ?? 0)}: {(where.Length > 0 ? where + ": " : "")}{what}");
    }

    static long Line(byte[] text, int at) => text.AsSpan(0, Math.Max(at, 0)).Count((byte)'\n') + 1;
}
