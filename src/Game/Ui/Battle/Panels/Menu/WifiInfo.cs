using System;
using DravNet;
using Engine.Running;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows how long a message takes to the match server and back, or that no messages arrive.</summary>
public sealed class WifiInfo : SceneComponent
{
    const int MostShown = 460, Good = 100, Fair = 200, NoSignal = 10447;

    // Levels of the connection to the match server: 0 is good, 1 fair, 2 bad, 3 missing.
    const int Bad = 2, Offline = 3;

    /// <summary>Colour of the text for each level of the connection, from a good one to none.</summary>
    public static readonly Colour[] TextColor = [Colour.Hex("#6ED03B"), Colour.Hex("#F0D255"), Colour.Hex("#FF5B5B"), Colour.White];

    public Text label = null!;

    /// <summary>Pictures for each level of the connection; null where the template has none.</summary>
    public SceneObject?[] wifiStyles = [];

    public override void OnCreated() => MessageManager.RegistMessage(MessageLocal.PingUpdate, OnPingUpdate);
    public override void OnDestroyed() => MessageManager.UnRegistMessage(MessageLocal.PingUpdate, OnPingUpdate);

    static bool IsSilent => Lockstep.Instance.Looper is { IsSilent: true };

    public override void OnFrame()
    {
        if (IsSilent) Show(StringMgr.GetStrByID(eStringTypeEnum.UI, NoSignal), Bad);
    }

    void OnPingUpdate(Message message)
    {
        if (IsSilent || message.GetParam<NetManager?>(0) is not { } network) return;
        int ping = Math.Min(network.UdpPing, MostShown);
        Show(ping + "ms", !Loop.BackEnd.Facts.IsOnline ? Offline : ping < Good ? 0 : ping < Fair ? 1 : Bad);
    }

    void Show(string text, int level)
    {
        label.Content = text;
        label.Colour = TextColor[level];
        for (int i = 0; i < wifiStyles.Length; i++)
            if (wifiStyles[i].Live() is { } style) style.Active = i == level;
    }
}
