using System.Collections.Generic;
using Engine.Platform;
using Engine.Sounds;

namespace Kessbar;

/// <summary>Sounds by names of the scripts' own, and whether the player wants to hear them. A script that wants it adds it to an object.</summary>
public sealed class SoundManager : Manager
{
    readonly Dictionary<string, string> sounds = [];

    /// <summary>The first sound of a name stays.</summary>
    public void Add(string key, string? clip)
    {
        if (clip is not null) sounds.TryAdd(key, clip);
    }

    public string? Get(string key) => sounds.GetValueOrDefault(key);

    /// <summary>One that has no other name is called by the path of its event.</summary>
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
