using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using Engine.Content;

namespace Engine.Sounds;

[JsonConverter(typeof(JsonStringEnumConverter<Waveform>))]
internal enum Waveform { Sine, Triangle, Square, Saw, Noise }

/// <summary>One note of a sound: it rises, holds and fades while its pitch glides.</summary>
internal sealed record Tone
{
    public Waveform Wave { get; init; }

    /// <summary>Start of the tone within its sound, in seconds.</summary>
    public float At { get; init; }

    /// <summary>Seconds in which the tone rises to its full volume.</summary>
    public float Attack { get; init; } = 0.004f;

    /// <summary>Seconds for which the tone keeps its full volume.</summary>
    public float Hold { get; init; }

    /// <summary>Seconds in which the tone fades.</summary>
    public float Decay { get; init; } = 0.15f;

    /// <summary>Pitch at the start of the tone, in hertz.</summary>
    public float From { get; init; } = 440;

    /// <summary>Pitch at the end of the tone, in hertz; null for a constant pitch.</summary>
    public float? To { get; init; }

    public float Gain { get; init; } = 0.5f;

    /// <summary>Frequency in hertz above which the tone is muffled; 0 leaves it clear.</summary>
    public float LowPass { get; init; }

    public float End => At + Attack + Hold + Decay;
}

/// <summary>
/// A tune of several parts that play together. A part is a list of signs, each of which lasts half a beat: a note, "-" to hold the note before it, or
/// "." for silence.
/// </summary>
internal sealed record Song
{
    /// <summary>Tempo in beats a minute.</summary>
    public float Beats { get; init; } = 110;
    public SongPart[] Parts { get; init; } = [];

    public float HalfBeat => 30 / Beats;

    /// <summary>Number of half beats in the longest part of the song; shorter parts are repeated.</summary>
    public int Length => Parts.Length == 0 ? 0 : Parts.Max(part => part.Signs.Length);
}

/// <summary>One part of a song. Notes are written as "C4" or "F#3", drums as "k" (bass drum), "s" (snare) and "h" (hi-hat).</summary>
internal sealed record SongPart
{
    public string Notes { get; init; } = "";
    public Waveform Wave { get; init; } = Waveform.Triangle;
    public float Gain { get; init; } = 0.2f;
    public float Attack { get; init; } = 0.012f;
    public float Decay { get; init; } = 0.2f;
    public float LowPass { get; init; }

    public string[] Signs => Notes.Split((char[])[' ', '|'], StringSplitOptions.RemoveEmptyEntries);
}

internal sealed record SoundLayer
{
    /// <summary>Name of the recipe (a list of tones) or of the song that this layer of a sound plays.</summary>
    public string Wave { get; init; } = "";
    public float Volume { get; init; } = 1;

    /// <summary>Name of the parameter, 0 to 1, that sets the volume of this layer of a sound; null for full volume.</summary>
    public string? By { get; init; }

    /// <summary>Value of the sound's parameter at which this layer is heard, such as the kind of floor; null lets the parameter set the volume.</summary>
    public int? Is { get; init; }
}

internal sealed record SoundEvent
{
    /// <summary>Recipe or song of a sound event with a single layer, in place of <see cref="Layers"/>.</summary>
    public string? Wave { get; init; }
    public SoundLayer[] Layers { get; init; } = [];
    public float Volume { get; init; } = 1;
    public bool Loop { get; init; }
    public string Bus { get; init; } = "vca:/SFX";

    /// <summary>Speed of the sound: 2 is an octave higher and half as long.</summary>
    public float Pitch { get; init; } = 1;

    /// <summary>Fraction by which the pitch varies at random each time the sound starts.</summary>
    public float Stray { get; init; }

    /// <summary>Distance from the listener, in world units, at which a sound with a position is no longer heard.</summary>
    public float Reach { get; init; } = 35;

    /// <summary>Seconds after a start in which the sound does not start again: many small hits are heard as one.</summary>
    public float Pause { get; init; }

    /// <summary>Game time at which the sound was last started, in seconds.</summary>
    internal float StartedAt { get; set; } = float.NegativeInfinity;

    public SoundLayer[] All => all ??= Wave is null ? Layers : [new SoundLayer { Wave = Wave }, .. Layers];
    SoundLayer[]? all;

    /// <summary>Length of the sound's longest layer, in seconds.</summary>
    internal float Seconds { get; set; }

    /// <summary>File and line in which the sound event is defined.</summary>
    internal string Place { get; set; } = "";
}

/// <summary>
/// All sounds from the files of the sound folder: recipes and songs, from which samples are computed, and the sound events that games start by path.
/// </summary>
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

    /// <summary>Name of the file from which sounds are being read.</summary>
    string source = "";

    /// <summary>True while additional files are read, whose sounds replace earlier ones of the same name.</summary>
    bool isNews;

    /// <summary>Reads all sounds. Each one is parsed separately, so that a mistake affects no other sound.</summary>
    /// <param name="news">Paths of additional files, whose sounds replace those that ship.</param>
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

    /// <summary>Adds a sound. Within the files that ship, each name may occur only once.</summary>
    void Add<T>(Dictionary<string, T> into, string name, ReadOnlySpan<byte> text)
    {
        if (isNews) into[name] = Read<T>(text);
        else if (!into.TryAdd(name, Read<T>(text))) throw new JsonException("has the same name as an earlier one");
    }

    static T Read<T>(ReadOnlySpan<byte> text) => JsonSerializer.Deserialize<T>(text, reading) ?? throw new JsonException("is empty");

    /// <summary>Logs a mistake in a sound file with its line. The exception counts lines from <paramref name="firstLine"/>, where parsing began.</summary>
    void Complain(long firstLine, string name, JsonException mistake)
    {
        string where = name + mistake.Path?.TrimStart('$'), what = mistake.Message.Split([" Path: ", " LineNumber: "], StringSplitOptions.None)[0];
        Log.Error($"{source}:{firstLine + (mistake.LineNumber ?? 0)}: {(where.Length > 0 ? where + ": " : "")}{what}");
    }

    static long Line(byte[] text, int at) => text.AsSpan(0, Math.Max(at, 0)).Count((byte)'\n') + 1;
}
