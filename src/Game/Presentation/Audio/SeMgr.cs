using System.Collections.Generic;
using Wendar;

namespace DravGame.Framework;

/// <summary>Hands out players of single sounds and takes them back. None is ever thrown away.</summary>
public sealed class SeMgr(SceneObject root)
{
    const float FadeSeconds = 0.3f;

    readonly List<AudioCtrl> m_kAllAudioCtrls = [];
    readonly Stack<AudioCtrl> m_kAvailableAudioCtrls = [];
    SceneObject? m_kRoot = root;
    int m_iIndex = -1;
    readonly float m_fEnvVolume = 1;

    public SceneObject GetRoot() => m_kRoot = m_kRoot.Live() ?? World.Find("SeRoot") ?? new SceneObject("SeRoot");

    public AudioCtrl Spawn()
    {
        if (m_kAvailableAudioCtrls.TryPop(out var free)) return free;
        m_iIndex = m_kAllAudioCtrls.Count;
        var place = new SceneObject("Se" + m_iIndex);
        place.Placement.SetParent(GetRoot().Placement, false);
        var made = new AudioCtrl(place) { EnvVolume = m_fEnvVolume };
        m_kAllAudioCtrls.Add(made);
        return made;
    }

    /// <summary>It fades out first. False when it is back already.</summary>
    public bool UnSpawn(AudioCtrl _kAudioCtrl)
    {
        if (m_kAvailableAudioCtrls.Contains(_kAudioCtrl))
        {
            MDebug.Log("_kAudioCtrl has UnSpawn!" + _kAudioCtrl.GetType().Name);
            return false;
        }
        _kAudioCtrl.Fade(-1, 0, 0, FadeSeconds, () => TakeBack(_kAudioCtrl));
        return true;
    }

    public void UnSpawnAll()
    {
        m_kAvailableAudioCtrls.Clear();
        foreach (AudioCtrl player in m_kAllAudioCtrls) TakeBack(player);
    }

    public void SetVolume(float volume) => SoundAdaptor.SetBuses(volume, "vca:/Migrate_SFX", "vca:/SFX");
    public void Mute(bool mute) => SetVolume(mute ? 0 : 1);

    public void OnUpdate(float deltaTime)
    {
        for (int i = 0; i < m_kAllAudioCtrls.Count; i++) m_kAllAudioCtrls[i].OnUpdate(deltaTime);
    }

    /// <summary>A fade that is left over from a second release would silence the next user.</summary>
    void TakeBack(AudioCtrl player)
    {
        player.Stop();
        player.Release();
        m_kAvailableAudioCtrls.Push(player);
    }
}
