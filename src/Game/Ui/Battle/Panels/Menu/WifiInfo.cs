using System;
using DravNet;
using Engine.Running;
using Engine.Ui;

namespace DravGame;

/// <summary>How long messages to the match and back take.</summary>
public sealed class WifiInfo : SceneComponent
{
    const int MostShown = 460, Good = 100, Fair = 200, Offline = 3;

    /// <summary>By level, from good to none.</summary>
    public static readonly Colour[] TextColor = [Colour.Hex("#6ED03B"), Colour.Hex("#F0D255"), Colour.Hex("#FF5B5B"), Colour.White];

    public Text label = null!;

    /// <summary>One a level; a template may leave them out.</summary>
    public SceneObject?[] wifiStyles = [];

    public override void OnCreated() => MessageManager.RegistMessage(MessageLocal.PingUpdate, OnPingUpdate);
    public override void OnDestroyed() => MessageManager.UnRegistMessage(MessageLocal.PingUpdate, OnPingUpdate);

    void OnPingUpdate(Message message)
    {
        if (message.GetParam<NetManager?>(0) is not { } network) return;
        int ping = Math.Min(network.UdpPing, MostShown);
        int level = !Loop.BackEnd.Facts.IsOnline ? Offline : ping < Good ? 0 : ping < Fair ? 1 : 2;
        label.Content = ping + "ms";
        label.Colour = TextColor[level];
        for (int i = 0; i < wifiStyles.Length; i++)
            if (wifiStyles[i].Live() is { } style) style.Active = i == level;
    }
}
