/*
 * Supplies do-nothing defaults for a battle link: sending drops the data, no message ever arrives
 * and the link counts as unconnected until a subclass overrides these methods.
 */
namespace DravNet;

/// <summary>The link to a battle server.</summary>
public partial class RUDPConnection : IConnection
{
    public virtual void Connect(string hostNameOrIp, int port, uint session) { }
    public virtual void Close() { }
    /// <summary>
    /// Forwards to the virtual overload, so overriding that one covers both.
    /// </summary>
    public void SendMessage(OpCode ID, byte[] data, bool isReliable) => SendMessage(ID, data, data.Length, isReliable);
    public virtual void SendMessage(OpCode opCode, byte[] bytes, int length, bool isReliable) { }
    public virtual MsgObject? GetMsg() => null;
    public virtual void Update(float deltaTime) { }
    public virtual bool IsConnected() => false;
}
