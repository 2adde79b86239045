using System;
using Engine.Sounds;
using Engine.Ui;

namespace Wendar;

/// <summary>Finds the paths of sound events, plays sounds of the match, and sets volumes.</summary>
public static class SoundAdaptor
{
    public const string migrationSoundPath = "event:/Sounds/", migrationMusicPath = "event:/",
        ClickSoundPath = "event:/UI/audio_Button_Click01";

    /// <summary>Returns the full path of a sound event. Names may leave out the beginning that all paths share.</summary>
    public static string EventPath(string name) =>
        name.StartsWith(migrationMusicPath, StringComparison.Ordinal) ? name : migrationMusicPath + name;

    /// <summary>Lets all keys below an object click when they are pressed. The keys that scripts listen to do so by themselves.</summary>
    public static void LetKeysClick(SceneObject panel)
    {
        foreach (KeyButton key in panel.AllBelow<KeyButton>()) key.OnClick.Add(static () => SoundPlayer.Once(ClickSoundPath));
    }

    public static void SetBuses(float volume, params ReadOnlySpan<string> paths)
    {
        foreach (string path in paths)
        {
            if (SoundPlayer.Bus(path) is { } bus) bus.Volume = volume;
        }
    }
}

/// <summary>Names a parameter of a panel's sound and the value to set.</summary>
public sealed class SoundUiParameterSet : SceneComponent
{
    public string parameterName = "", eventPath = "";
    public float value;
    public SoundEmitter? m_eventemitter;
    [NotSaved] public SoundInstance? m_instance;
}
