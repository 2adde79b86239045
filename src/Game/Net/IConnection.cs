namespace DravNet;

/// <summary>A connection to a server. Its own thread queues the messages that <see cref="GetMsg"/> returns.</summary>
public interface IConnection
{
    void SendMessage(OpCode opCode, byte[] data, bool isReliable);
    MsgObject? GetMsg();
    void Update(float deltaTime);
    bool IsConnected();
}
