using System.IO;
using DravNet;
using ProtoBuf;

namespace DravGame;

/// <summary>Encodes and decodes protocol messages for scripts, which use them like other objects.</summary>
public static class LuaProto
{
    public static byte[] Encode(object record)
    {
        using var stream = new MemoryStream();
        Serializer.NonGeneric.Serialize(stream, record);
        return stream.ToArray();
    }

    /// <summary>Decodes a message as received by a script that has registered for it.</summary>
    public static object Decode(string name, MsgObject message) => Decode(name, message.msgBody[..message.getLen()]);

    /// <param name="name">Class name of the message.</param>
    public static object Decode(string name, byte[] body)
    {
        if (LuaMembers.FindClass(name) is not { } type || !type.IsDefined(typeof(ProtoContractAttribute), false))
            throw new ScriptError($"There is no message {name}");
        return Serializer.NonGeneric.Deserialize(type, new MemoryStream(body))!;
    }
}
