namespace DravNet;

/// <summary>The client's one way to its servers. What is sent while there is none is lost.</summary>
public partial class NetManager : SceneComponent
{
    static NetManager? instance;
    IConnection? tcp;

    public static void TcpSend(OpCode id, byte[] body) => instance.Live()?.tcp?.SendMessage(id, body, true);
}
