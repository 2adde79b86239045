using System.Collections.Generic;
using Wendar;

namespace DravGame.Framework;

/// <summary>Pool of the players for single sounds. No player is ever destroyed.</summary>
public sealed class SeMgr(SceneObject root)
{
    const float FadeSeconds = 0.3f;

    readonly List<AudioCtrl> allAudioCtrls = [];
    readonly Stack<AudioCtrl> availableAudioCtrls = [];
    SceneObject? root = root;
    int index = -1;
    readonly float envVolume = 1;

    public SceneObject GetRoot() => this.root = this.root.Live() ?? World.Find("SeRoot") ?? new SceneObject("SeRoot");

    public AudioCtrl Spawn()
    {
        if (availableAudioCtrls.TryPop(out var free)) return free;
        index = allAudioCtrls.Count;
        var place = new SceneObject("Se" + index);
        place.Placement.SetParent(GetRoot().Placement, false);
        var made = new AudioCtrl(place) { EnvVolume = envVolume };
        allAudioCtrls.Add(made);
        return made;
    }

    /// <summary>Fades a sound player out and returns it to the pool. Returns false when it is in the pool already.</summary>
    public bool UnSpawn(AudioCtrl audio)
    {
        if (availableAudioCtrls.Contains(audio))
        {
            MDebug.Log("_kAudioCtrl has UnSpawn!" + audio.GetType().Name);
            return false;
        }
        audio.Fade(-1, 0, 0, FadeSeconds, () => TakeBack(audio));
        return true;
    }

    public void UnSpawnAll()
    {
        availableAudioCtrls.Clear();
        foreach (AudioCtrl player in allAudioCtrls) TakeBack(player);
    }

    public void SetVolume(float volume) => SoundAdaptor.SetBuses(volume, "vca:/Migrate_SFX", "vca:/SFX");
    public void Mute(bool mute) => SetVolume(mute ? 0 : 1);

    public void OnUpdate(float deltaTime)
    {
        for (int i = 0; i < allAudioCtrls.Count; i++) allAudioCtrls[i].OnUpdate(deltaTime);
    }

    /// <summary>Returns a sound player to the pool and cancels its scheduled fades, which would otherwise silence the next sound that it plays.</summary>
    void TakeBack(AudioCtrl player)
    {
        player.Stop();
        player.Release();
        availableAudioCtrls.Push(player);
    }
}
