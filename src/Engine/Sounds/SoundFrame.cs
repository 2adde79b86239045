using System.Collections.Generic;
using Engine.Content;

namespace Engine.Sounds;

/// <summary>Samples of a sound: one channel, with values from -1 to 1.</summary>
public sealed class Wave : Asset
{
    public const int Rate = 44100;

    public Wave(string name, float[] samples)
    {
        Name = name;
        Samples = samples;
    }

    public float[] Samples { get; }
    public override long MemorySize => 4L * Samples.Length;
    public float Seconds => (float)Samples.Length / Rate;
}

/// <summary>A sound that is heard in this frame. The back end starts it when it sees a new id and ends it when the id is gone.</summary>
public readonly record struct Voice(int Id, Wave Wave, float Volume, float Pan, float Pitch, bool IsLooped, bool IsPaused);

public sealed class SoundFrame
{
    public readonly List<Voice> Voices = new();
}
