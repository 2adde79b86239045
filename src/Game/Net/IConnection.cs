namespace DravNet;

/// <summary>A link to a server. Its own thread fills the in-box that <see cref="GetMsg"/> empties.</summary>
public interface IConnection
{
    void SendMessage(OpCode opCode, byte[] data, bool isReliable);
    MsgObject? GetMsg();
    void Update(float deltaTime);
    bool IsConnected();
}
