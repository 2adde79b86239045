using DravGame;

namespace DravNet;

// The link to the game server.
public partial class NetManager
{
    MsgDispatcher? tcpDispatcher;

    public static void EnsureNetManagerDestroyed()
    {
        instance.Live()?.Object.DestroyNow();
        instance = null;
    }

    public static void RegistTcpMsg(OpCode id, MsgDispatcher.MsgCallback func) => instance.Live()?.TcpDispatcher.RegistMsg(id, func);
    public static void UnregistTcpMsg(OpCode id, MsgDispatcher.MsgCallback? func = null) => instance.Live()?.TcpDispatcher.UnregistMsg(id, func);

    /// <summary>The server of this machine answers within the client.</summary>
    public static void TcpConnect(string hostNameOrIp, int port)
    {
        if (instance.Live() is not { } manager) return;
        manager.TcpDispatcher.ResetConnection(manager.tcp = new LocalGameServer());
        TcpSend(OpCode.REQ_ACCOUNT_LOGIN_TOS, ProtoUtil.SerializeProto(new account_login_tos
        {
            platform_info = new pb_platform_info(), device_info = ZolvUtils.GetDeviceInfo(), version = new pb_version(), debug = ProcGateway.sDebugFlag,
        }));
    }

    public override void OnFrame() => tcpDispatcher?.Update();

    public void sendCreateRole(string name, int facelook) =>
        TcpSend(OpCode.REQ_CREATE_ROLE_TOS, ProtoUtil.SerializeProto(new create_role_tos { name = name, facelook = facelook }));

    public void sendEnterGame() => TcpSend(OpCode.REQ_ENTER_GAME_TOS, ProtoUtil.SerializeProto(new enter_game_tos()));
    public void sendSyncAttr() => TcpSend(OpCode.REQ_GET_ATTR_LIST_TOS, ProtoUtil.SerializeProto(new get_attr_list_tos()));

    MsgDispatcher TcpDispatcher => tcpDispatcher ??= new MsgDispatcher(tcp ?? udp);
}
