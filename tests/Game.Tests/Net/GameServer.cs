using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace Game.Tests.Net;

/// <summary>A game server in the process of the test. Sends what the test wants, and stores the requests of the client.</summary>
sealed class GameServer : IConnection
{
    readonly Queue<(OpCode Code, byte[] Body)> said = new();

    public List<(OpCode Code, byte[] Body)> Asked { get; } = [];

    public void Say<T>(OpCode code, T record) => Say(code, ProtoUtil.SerializeProto(record));
    public void Say(OpCode code, byte[] body) => said.Enqueue((code, body));

    public IEnumerable<T> Wishes<T>(OpCode code) => Asked.Where(wish => wish.Code == code).Select(static wish => ProtoUtil.DeserializeProto<T>(wish.Body));

    public void SendMessage(OpCode opCode, byte[] data, bool isReliable) => Asked.Add((opCode, data));
    public MsgObject? GetMsg() => said.TryDequeue(out var next) ? MsgObject.Create(next.Code, next.Body) : null;
    public void Update(float deltaTime) { }
    public bool IsConnected() => true;
}
