namespace Engine.Sounds;

/// <summary>Plays one event after the other from where its object stands.</summary>
public sealed class SoundEmitter : SceneComponent
{
    public string Path = "";
    public bool PlaysOnStart;

    /// <summary>Plays at its object's position; otherwise equally loud everywhere.</summary>
    public bool HasPlace = true;

    [Saved] float volume = 1;

    /// <summary>What it played last; null after <see cref="Drop"/>.</summary>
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

    /// <summary>From the beginning; what it played before ends.</summary>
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

    /// <summary>Ends it at once and forgets it.</summary>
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

/// <summary>Hears sounds from where its object stands. The one that was switched on last counts.</summary>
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
