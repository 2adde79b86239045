using System.Collections.Generic;

namespace Engine.Motion;

/// <summary>Plays the clips of an object by name, one at a time.</summary>
public sealed class ClipPlayer : Mover
{
    [Saved] List<Clip> clips = new();

    /// <summary>Whether the first clip starts each time the player is enabled.</summary>
    [Saved] bool playsOnStart = true;

    readonly Dictionary<Clip, ClipPose> poses = new();
    ClipPose? playing;
    float time, shown;

    /// <summary>Playback speed; 1 is normal.</summary>
    public float Speed = 1;

    /// <summary>The clip that was started last; null before the first.</summary>
    public Clip? Current => playing?.Clip;

    /// <summary>True while no clip plays: the last one ended or was stopped, or none was started yet.</summary>
    public bool HasEnded { get; private set; } = true;

    public float Time => time;

    public bool IsPlaying(string name) => !HasEnded && playing?.Clip.Name == name;

    /// <summary>Plays the first clip from its beginning; false if there are no clips.</summary>
    public bool Play() => clips.Count > 0 && Play(clips[0]);

    /// <summary>Plays a clip from its beginning. Returns false if there is no such clip; the current one then goes on.</summary>
    public bool Play(string name) => clips.Find(c => c.Name == name) is { } clip && Play(clip);

    /// <summary>Stops the clip. The object keeps its current pose.</summary>
    public void Stop() => HasEnded = true;

    public void AddClip(Clip clip) => clips.Add(clip);

    bool Play(Clip clip)
    {
        if (!poses.TryGetValue(clip, out playing)) poses[clip] = playing = new ClipPose(clip, Object);
        time = 0;
        // -1 stands for a clip of which no frame has been shown yet: the first frame then also calls the events at time 0.
        shown = -1;
        HasEnded = false;
        return true;
    }

    private protected override void Begin()
    {
        if (playsOnStart) Play();
    }

    private protected override void Step(float seconds)
    {
        if (HasEnded || playing is not { } pose) return;
        float length = pose.Clip.Seconds;
        // The first frame shows the beginning of the clip.
        if (shown >= 0) time += seconds * Speed;
        if (time >= length && pose.Clip.IsLooped && length > 0)
        {
            pose.CallEvents(shown, length);
            if (playing != pose || shown < 0) return;
            time %= length;
            shown = -1;
        }
        else if (time >= length)
        {
            time = length;
            HasEnded = true;
        }
        if (Culling == Culling.Always || HasEnded) pose.Show(time);
        float before = shown;
        shown = time;
        // Events come last, since one of them may start another clip.
        pose.CallEvents(before, time);
    }
}
