using System;
using System.IO;
using ProtoBuf;

namespace DravNet;

/// <summary>Records to bytes and back. A body that is no such record throws.</summary>
public static class ProtoUtil
{
    public static byte[] SerializeProto<T>(T instance)
    {
        using var stream = new MemoryStream();
        Serializer.Serialize(stream, instance);
        return stream.ToArray();
    }

    public static T DeserializeProto<T>(MsgObject message) => Serializer.Deserialize<T>(Body(message));
    public static T DeserializeProto<T>(byte[] buf) => Serializer.Deserialize<T>(buf.AsSpan());

    /// <summary>Into a record that is there already: single fields are replaced, lists grow.</summary>
    public static T MergeProto<T>(MsgObject message, T instance) => Serializer.Deserialize(Body(message), instance);

    static ReadOnlySpan<byte> Body(MsgObject message) => message.msgBody.AsSpan(0, message.getLen());
}
