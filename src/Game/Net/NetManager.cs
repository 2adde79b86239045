using DravGame.Framework;

namespace DravNet;

/// <summary>The client's one way to its servers. What is sent while there is none is lost.</summary>
[FrameOrder(-100)]
public partial class NetManager : SceneComponent
{
    static NetManager? instance;
    internal IConnection? tcp;
    internal RUDPConnection udp = new();

    static NetManager() => StaticState.OnReset(static () => instance = null);

    /// <summary>The delay to the battle server in milliseconds, as players see it.</summary>
    public int UdpPing { get; set; }

    public static NetManager Instance => EnsureNetManagerCreated();

    public static NetManager EnsureNetManagerCreated() =>
        instance.Live() ?? (instance = new SceneObject("NetManager") { KeptAcrossScenes = true }.Add<NetManager>());

    public static void TcpSend(OpCode id, byte[] body) => instance.Live()?.tcp?.SendMessage(id, body, true);

    /// <summary>How far this client is with loading, in percent: the others see it.</summary>
    public static void SendTeamLoadingProgress(int progress) =>
        TcpSend(OpCode.REQ_BATTLE_LOADING_TOS, ProtoUtil.SerializeProto(new battle_loading_tos { rate_of_progress = progress }));

    public static void UdpConnect(string hostNameOrIp, int port, uint sessionId) => instance.Live()?.udp.Connect(hostNameOrIp, port, sessionId);
    public static bool IsUdpSessionAlive() => instance.Live()?.udp.IsConnected() == true;
    public static void UdpSend(OpCode op, byte[] data, bool isReliable) => UdpSend(op, data, data.Length, isReliable);
    public static void UdpSend(OpCode op, byte[] data, int length, bool isReliable) => instance.Live()?.udp.SendMessage(op, data, length, isReliable);
    public static void UdpClose() => instance.Live()?.udp.Close();
}
