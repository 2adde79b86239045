namespace Engine.Sounds;

/// <summary>Plays sounds at the position of its object, one at a time.</summary>
public sealed class SoundEmitter : SceneComponent
{
    public string Path = "";
    public bool PlaysOnStart;

    /// <summary>Whether sounds come from the object's position; otherwise they are equally loud everywhere.</summary>
    public bool HasPlace = true;

    [Saved] float volume = 1;

    /// <summary>The sound that was played last; null before the first one and after <see cref="Drop"/>.</summary>
    public SoundInstance? Instance { get; private set; }

    public bool IsPlaying => Instance is { IsPlaying: true };

    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            if (Instance is not null) Instance.Volume = value;
        }
    }

    /// <summary>Plays the sound from its beginning, and ends the one that was played before.</summary>
    public void Play()
    {
        Stop();
        Instance = SoundPlayer.Make(Path);
        Instance.Volume = volume;
        Instance.On = HasPlace ? Placement : null;
        Instance.Start();
    }

    public void Stop(bool fades = false)
    {
        Instance?.Stop(fades);
        Instance?.Release();
    }

    /// <summary>Ends the current sound at once and sets <see cref="Instance"/> to null.</summary>
    public void Drop()
    {
        Stop();
        Instance = null;
    }

    public override void OnEnabled()
    {
        if (PlaysOnStart) Play();
    }

    public override void OnDisabled() => Stop(true);
}

/// <summary>Makes its object the point from which sounds are heard. The listener that was switched on last counts.</summary>
public sealed class SoundListener : SceneComponent
{
    static SoundListener? current;

    internal static SoundListener? Current => current.Live() is { IsOn: true } live ? live : null;

    internal static void Forget() => current = null;

    internal override void OnSwitched()
    {
        if (IsOn) current = this;
    }
}
