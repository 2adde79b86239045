using System.IO;
using DravNet;
using ProtoBuf;

namespace DravGame;

/// <summary>The protocol's records in the scripts' hands: they fill and read them like other objects.</summary>
public static class LuaProto
{
    public static byte[] Encode(object record)
    {
        using var stream = new MemoryStream();
        Serializer.NonGeneric.Serialize(stream, record);
        return stream.ToArray();
    }

    /// <summary>As a script gets it that has registered for messages.</summary>
    public static object Decode(string name, MsgObject message) => Decode(name, message.msgBody[..message.getLen()]);

    /// <param name="name">Of the record's class.</param>
    public static object Decode(string name, byte[] body)
    {
        if (LuaMembers.FindClass(name) is not { } type || !type.IsDefined(typeof(ProtoContractAttribute), false))
            throw new ScriptError($"There is no message {name}");
        return Serializer.NonGeneric.Deserialize(type, new MemoryStream(body))!;
    }
}
