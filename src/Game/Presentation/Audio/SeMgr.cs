using System.Collections.Generic;
using Wendar;

namespace DravGame.Framework;

/// <summary>Hands out players of single sounds and takes them back. None is ever thrown away.</summary>
public sealed class SeMgr(SceneObject root)
{
    const float FadeSeconds = 0.3f;

    readonly List<AudioCtrl> kAllAudioCtrls = [];
    readonly Stack<AudioCtrl> kAvailableAudioCtrls = [];
    SceneObject? kRoot = root;
    int iIndex = -1;
    readonly float fEnvVolume = 1;

    public SceneObject GetRoot() => kRoot = kRoot.Live() ?? World.Find("SeRoot") ?? new SceneObject("SeRoot");

    public AudioCtrl Spawn()
    {
        if (kAvailableAudioCtrls.TryPop(out var free)) return free;
        iIndex = kAllAudioCtrls.Count;
        var place = new SceneObject("Se" + iIndex);
        place.Placement.SetParent(GetRoot().Placement, false);
        var made = new AudioCtrl(place) { EnvVolume = fEnvVolume };
        kAllAudioCtrls.Add(made);
        return made;
    }

    /// <summary>It fades out first. False when it is back already.</summary>
    public bool UnSpawn(AudioCtrl _kAudioCtrl)
    {
        if (kAvailableAudioCtrls.Contains(_kAudioCtrl))
        {
            MDebug.Log("_kAudioCtrl has UnSpawn!" + _kAudioCtrl.GetType().Name);
            return false;
        }
        _kAudioCtrl.Fade(-1, 0, 0, FadeSeconds, () => TakeBack(_kAudioCtrl));
        return true;
    }

    public void UnSpawnAll()
    {
        kAvailableAudioCtrls.Clear();
        foreach (AudioCtrl player in kAllAudioCtrls) TakeBack(player);
    }

    public void SetVolume(float volume) => SoundAdaptor.SetBuses(volume, "vca:/Migrate_SFX", "vca:/SFX");
    public void Mute(bool mute) => SetVolume(mute ? 0 : 1);

    public void OnUpdate(float deltaTime)
    {
        for (int i = 0; i < kAllAudioCtrls.Count; i++) kAllAudioCtrls[i].OnUpdate(deltaTime);
    }

    /// <summary>A fade that is left over from a second release would silence the next user.</summary>
    void TakeBack(AudioCtrl player)
    {
        player.Stop();
        player.Release();
        kAvailableAudioCtrls.Push(player);
    }
}
