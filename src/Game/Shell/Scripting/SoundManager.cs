using System.Collections.Generic;
using Engine.Platform;
using Engine.Sounds;

namespace Kessbar;

/// <summary>Plays sounds under names that scripts define, and respects the player's sound settings. Created only when a script adds it.</summary>
public sealed class SoundManager : Manager
{
    readonly Dictionary<string, string> sounds = [];

    /// <summary>Defines the name of a sound, unless the name is taken.</summary>
    public void Add(string key, string? clip)
    {
        if (clip is not null) sounds.TryAdd(key, clip);
    }

    public string? Get(string key) => sounds.GetValueOrDefault(key);

    /// <summary>
    /// Returns the path of the sound event that scripts have defined under a name. An unknown name is itself taken as the path, and is defined as such.
    /// </summary>
    public string LoadAudioClip(string path)
    {
        sounds.TryAdd(path, path);
        return sounds[path];
    }

    public bool CanPlayBackSound() => Wants("_BackSound");
    public bool CanPlaySoundEffect() => Wants("_SoundEffect");

    public void Play(string clip, Vec3 position)
    {
        if (!CanPlaySoundEffect()) return;
        SoundInstance sound = SoundPlayer.Start(clip);
        sound.Position = position;
        sound.Release();
    }

    static bool Wants(string setting) => Preferences.GetInt(AppConst.AppName + setting, 1) == 1;
}
