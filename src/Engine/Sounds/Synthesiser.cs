/*
 * Turns a recipe or song from the sound table into an array of samples. Make sizes the array from
 * the table's length for the name, adds every tone into it, and bends the sum with tanh last,
 * because overlapping tones can add up beyond 1. A recipe's tones are added as they stand, while a
 * song is first turned into tones, sign by sign, by Note and Pitch. Both ways meet in the same
 * tone loop, which only adds, so the order of tones hardly matters.
 */
using System;

namespace Engine.Sounds;

/// <summary>Computes the samples of recipes and songs. It changes nothing else, so it may run on any thread.</summary>
internal static class Synthesiser
{
    /// <summary>
    /// A name that is neither a recipe nor a song has length 0 and gives an empty array.
    /// </summary>
    public static float[] Make(string name, SoundTable table)
    {
        var samples = new float[(int)(table.LengthOf(name) * Wave.Rate)];
        if (table.Waves.TryGetValue(name, out var tones))
            foreach (var tone in tones) Add(samples, tone, false);
        else if (table.Songs.TryGetValue(name, out var song)) Add(samples, song);
        // Soft clipping: loud peaks are bent instead of cut off.
        foreach (ref float sample in samples.AsSpan()) sample = MathF.Tanh(sample);
        return samples;
    }

    /// <summary>Adds a tone to the samples. With <paramref name="wraps"/>, a tone that reaches past the end goes on at the beginning.</summary>
    static void Add(float[] samples, Tone tone, bool wraps)
    {
        int first = (int)(tone.At * Wave.Rate), count = (int)((tone.End - tone.At) * Wave.Rate);
        // Both pitches are raised to at least 1 Hz, so that the ratio is never zero or a division
        // by zero. Without an end pitch it is 1 and the pitch stays constant.
        float ratio = MathF.Max(tone.To ?? tone.From, 1) / MathF.Max(tone.From, 1), muffle = Muffle(tone.LowPass);
        double phase = 0;
        float muffled = 0, noise = 0;
        // The fixed start value makes noise the same each time. It must not be 0, from which the
        // shifts below would only yield 0.
        uint chance = 2463534242;
        for (int i = 0; i < count; i++)
        {
            float time = (float)i / Wave.Rate, share = (float)i / count;
            double before = phase;
            // Adding up the phase keeps the wave unbroken while the pitch glides. From 130 to 42
            // Hz, the pitch halfway is 130 * sqrt(42 / 130), about 74 Hz.
            phase += tone.From * MathF.Pow(ratio, share) / Wave.Rate;
            // Noise takes a new random value twice in each period of the tone's pitch.
            if (tone.Wave == Waveform.Noise && (int)(before * 2) != (int)(phase * 2))
            {
                chance ^= chance << 13;
                chance ^= chance >> 17;
                chance ^= chance << 5;
                noise = chance / (float)uint.MaxValue * 2 - 1;
            }
            float turn = (float)(phase - Math.Floor(phase));
            float sound = tone.Wave switch
            {
                Waveform.Noise => noise,
                Waveform.Square => turn < 0.5f ? 0.6f : -0.6f,
                Waveform.Saw => turn * 1.4f - 0.7f,
                Waveform.Triangle => 1 - 4 * MathF.Abs(turn - 0.5f),
                _ => MathF.Sin(turn * MathF.Tau),
            };
            // Moves part of the way to the new value, which smooths quick changes; a muffle of 1
            // passes the sound unchanged.
            muffled += (sound - muffled) * muffle;
            int at = first + i;
            if (at >= samples.Length)
            {
                if (!wraps) return;
                at %= samples.Length;
            }
            samples[at] += muffled * tone.Gain * Loudness(tone, time);
        }
    }

    static float Loudness(Tone tone, float time)
    {
        if (time < tone.Attack) return time / tone.Attack;
        float fading = time - tone.Attack - tone.Hold;
        if (fading <= 0) return 1;
        float left = MathF.Max(0, 1 - fading / MathF.Max(tone.Decay, 1e-4f));
        return left * left;
    }

    static void Add(float[] samples, Song song)
    {
        foreach (var part in song.Parts)
        {
            string[] signs = part.Signs;
            for (int i = 0; i < song.Length; i++)
            {
                string sign = signs[i % signs.Length];
                if (sign is "." or "-") continue;
                // In "C4 - - E4", C4 is held for 3 signs, so Hold is 2 half beats; attack and
                // decay come on top. The count stops at the song's end.
                int held = 1;
                while (i + held < song.Length && signs[(i + held) % signs.Length] == "-") held++;
                Add(samples, Note(part, sign) with { At = i * song.HalfBeat, Hold = (held - 1) * song.HalfBeat }, true);
            }
        }
    }

    static Tone Note(SongPart part, string sign) => sign switch
    {
        "k" => new Tone { From = 130, To = 42, Decay = 0.22f, Gain = part.Gain * 1.6f },
        "s" => new Tone { Wave = Waveform.Noise, From = 9000, Decay = 0.14f, Gain = part.Gain * 0.8f, LowPass = 5000 },
        "h" => new Tone { Wave = Waveform.Noise, From = 20000, Decay = 0.05f, Gain = part.Gain * 0.4f },
        _ => new Tone { Wave = part.Wave, From = Pitch(sign), Attack = part.Attack, Decay = part.Decay, Gain = part.Gain, LowPass = part.LowPass },
    };

    static float Pitch(string note)
    {
        int step = "C D EF G A B".IndexOf(note[0]), octave = note[^1] - '0';
        if (step < 0 || octave is < 0 or > 9) throw new FormatException($"is not a note: {note}");
        // The index in the string is the semitone above C, and A4 is the reference: F#3 gives (5 +
        // 1 - 9) / 12 + 3 - 4 = -1.25 octaves, about 185 Hz.
        return 440 * MathF.Pow(2, (step + (note.Contains('#') ? 1 : 0) - 9) / 12f + octave - 4);
    }

    static float Muffle(float lowPass)
    {
        if (lowPass <= 0) return 1;
        float turn = MathF.Tau * lowPass / Wave.Rate;
        return turn / (turn + 1);
    }
}
