using System;
using DravGame;
using Engine.Sounds;

namespace Wendar;

/// <summary>Where the events of sounds are found, and when they are heard.</summary>
public static class SoundAdaptor
{
    public const string migrationSoundPath = "event:/Sounds/", migrationMusicPath = "event:/",
        ClickSoundPath = "event:/UI/audio_Button_Click01";

    /// <summary>Names may leave out how all paths begin.</summary>
    public static string EventPath(string name) =>
        name.StartsWith(migrationMusicPath, StringComparison.Ordinal) ? name : migrationMusicPath + name;

    /// <summary>Of something that happens in the match. While the client catches up with that, it is long over.</summary>
    public static void PlayMoment(string path, Placement? on = null)
    {
        if (LockstepManager.GetLockstepState() != LockstepState.Reconnect) SoundPlayer.Once(path, on);
    }

    public static void SetBuses(float volume, params ReadOnlySpan<string> paths)
    {
        foreach (string path in paths)
        {
            if (SoundPlayer.Bus(path) is { } bus) bus.Volume = volume;
        }
    }
}

/// <summary>Says which parameter of a panel's sound is set to what.</summary>
public sealed class SoundUiParameterSet : SceneComponent
{
    public string parameterName = "", eventPath = "";
    public float value;
    public SoundEmitter? m_eventemitter;
    [NotSaved] public SoundInstance? m_instance;
}
