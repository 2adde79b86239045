using System;
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using DravGame;
using DravGame.Framework;
using Engine.Running;

namespace DravNet;

/// <summary>
/// Holds the client's connections to the game server and, during a match, to the battle server. It exists from the log-in to the log-out. Received messages are
/// passed on once a frame; messages that are sent without an instance are lost.
/// </summary>
[FrameOrder(-100)]
public partial class NetManager : SceneComponent
{
    const string Template = "Prefabs/Singleton/NetManager.prefab";
    const int ConnectTimeout = 5000;
    const float LoadingEnd = 0.3f;

    static NetManager? instance;

    /// <summary>Seconds between two heartbeats.</summary>
    public float m_sendHeartTime = 5;

    /// <summary>Seconds of silence after which the connection to the game server counts as lost.</summary>
    public float m_checkHeartTime = 15;

    readonly ConcurrentQueue<Action> mainThreadTasks = new();
    RUDPConnection battleServer = null!;
    SocketConnection gameServer = null!;
    MsgDispatcher udpDispatcher = null!, tcpDispatcher = null!;

    static NetManager() => StaticState.OnReset(EnsureNetManagerDestroyed);

    public static NetManager Instance => EnsureNetManagerCreated();

    /// <summary>Another name of <see cref="Instance"/>, for scripts.</summary>
    public static NetManager Ins => Instance;

    /// <summary>
    /// Delay to the battle server that the player sees, in milliseconds. <see cref="PingStyle"/> selects another figure than the latest delay.
    /// </summary>
    public int UdpPing { get; set; }

    /// <summary>
    /// Which figure the player sees as the delay to the battle server: 1 the lowest delay, 2 the highest, 3 the median, 4 the number of very high delays, any
    /// other value the latest delay.
    /// </summary>
    public int PingStyle { get; set; }

    internal RUDPConnection udp
    {
        get;
        set => udpDispatcher.ResetConnection(field = value);
    } = null!;

    internal IConnection tcp
    {
        get;
        set => tcpDispatcher.ResetConnection(field = value);
    } = null!;

    public static NetManager EnsureNetManagerCreated()
    {
        if (instance.Live() is { } known) return known;
        SceneObject made = RM.Instance.GetResource<SceneObject>(Template) is { } template ? SceneObject.Copy(template) : new SceneObject("");
        made.Name = nameof(NetManager);
        made.KeptAcrossScenes = true;
        return made.Get<NetManager>() ?? made.Add<NetManager>();
    }

    /// <summary>Ends the session and the connections to game and battle server. May be called from a message handler.</summary>
    public static void EnsureNetManagerDestroyed()
    {
        instance.Live()?.Object.DestroyNow();
        instance = null;
    }

    public override void OnCreated()
    {
        instance = this;
        CreateConnection();
        Loop.Focused += OnFocus;
    }

    /// <summary>Creates the connections to game and battle server, and registers the message handlers that stay until the log-out.</summary>
    public void CreateConnection()
    {
        gameServer?.Close();
        battleServer?.Close();
        battleServer = new RUDPConnection();
        udpDispatcher = new MsgDispatcher(battleServer);
        udp = battleServer;
        battleServer.OnPingUpdate += OnPing;

        gameServer = new SocketConnection(m_sendHeartTime, m_checkHeartTime);
        gameServer.OnConnected += () => RunOnMainThread(OnTcpConnected);
        gameServer.OnDisconnected += () => RunOnMainThread(OnTcpLost);
        gameServer.OnSilent += () => RunOnMainThread(OnTcpSilent);
        gameServer.OnConnectionFailed += failure => RunOnMainThread(() => OnTcpFailed(failure));
        gameServer.OnAnswered += () => RunOnMainThread(OnTcpAnswered);
        tcpDispatcher = new MsgDispatcher(gameServer);
        tcp = gameServer;
        RegistHandlers();
    }

    public void UpdateConnection(float delta)
    {
        tcp.Update(delta);
        udp.Update(delta);
    }

    public void CloseLoadingBehindSynchronize() => Later(LoadingEnd, static () => DravUIManager.Instance.SetLoadingPanelActive(false));

    public override void OnDestroyed()
    {
        Loop.Focused -= OnFocus;
        StopReconnect();
        gameServer.Close();
        udp.Close();
        mainThreadTasks.Clear();
    }

    /// <summary>An exception in a handler ends the work of this frame; the remaining messages are handled in the next one.</summary>
    public override void OnFrame()
    {
        while (!IsDestroyed && mainThreadTasks.TryDequeue(out Action? task)) task();
        udpDispatcher.Update();
        tcpDispatcher.Update();
    }

    /// <summary>Runs an action in the next frame. May be called on any thread.</summary>
    public void RunOnMainThread(Action action) => mainThreadTasks.Enqueue(action);

    public static void RegistTcpMsg(OpCode id, MsgDispatcher.MsgCallback func) => instance.Live()?.tcpDispatcher.RegistMsg(id, func);
    public static void RegistUdpMsg(OpCode id, MsgDispatcher.MsgCallback func) => instance.Live()?.udpDispatcher.RegistMsg(id, func);
    public static void UnregistTcpMsg(OpCode id, MsgDispatcher.MsgCallback? func = null) => instance.Live()?.tcpDispatcher.UnregistMsg(id, func);
    public static void UnregistUdpMsg(OpCode id, MsgDispatcher.MsgCallback? func = null) => instance.Live()?.udpDispatcher.UnregistMsg(id, func);

    public static void TcpConnect(string address, int port)
    {
        if (instance.Live() is not { } net) return;
        net.hasGoneBack = false;
        net.gameServer.Connect(address, port, ConnectTimeout);
    }

    public static void TcpSend(OpCode id, byte[] body) => instance.Live()?.tcp.SendMessage(id, body, true);
    public static void TcpClose() => instance.Live()?.gameServer.Close();

    public static void UdpConnect(string hostNameOrIp, int port, uint sessionId) => instance.Live()?.udp.Connect(hostNameOrIp, port, sessionId);
    public static bool IsUdpSessionAlive() => instance.Live()?.udp.IsConnected() == true;
    public static void UdpSend(OpCode op, byte[] data, bool isReliable) => UdpSend(op, data, data.Length, isReliable);
    public static void UdpSend(OpCode op, byte[] data, int length, bool isReliable) => instance.Live()?.udp.SendMessage(op, data, length, isReliable);
    public static void UdpClose() => instance.Live()?.udp.Close();

    /// <summary>Finds the first IP address of a host name. An IP address is returned as it is.</summary>
    public static bool TryResolveIpAddress(string hostNameOrAddress, out IPAddress address)
    {
        address = IPAddress.None;
        if (string.IsNullOrEmpty(hostNameOrAddress))
        {
            MDebug.LogError("try parse ip address, invalid hostNameOrAddress");
            return false;
        }
        try
        {
            if (Dns.GetHostAddresses(IpV6CompatibleUtils.GetCompatibleAddress(hostNameOrAddress)) is not [var first, ..]) return false;
            address = first;
            return true;
        }
        catch (Exception failure) when (failure is SocketException or ArgumentException)
        {
            MDebug.LogError($"The address of {hostNameOrAddress} cannot be found: {failure.Message}");
            return false;
        }
    }

    /// <summary>Updates <see cref="UdpPing"/> when the battle connection has measured its delay, in milliseconds. Called on that connection's thread.</summary>
    void OnPing(int ping)
    {
        UdpPing = PingStyle switch
        {
            1 => RUDPConnection.MinPing,
            2 => RUDPConnection.MaxPing,
            3 => RUDPConnection.MedianPing,
            4 => RUDPConnection.NumExtremeHighPing,
            _ => ping,
        };
        RunOnMainThread(() =>
        {
            MessageManager.DispatchMessage(MessageLocal.PingUpdate, this);
            DravNetworkManager.Instance.AddPing(UdpPing);
        });
    }
}
