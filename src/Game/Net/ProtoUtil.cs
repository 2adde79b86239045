using System;
using System.IO;
using System.Threading.Tasks;
using ProtoBuf;
using ProtoBuf.Meta;

namespace DravNet;

/// <summary>Records to bytes and back. A body that is no such record throws.</summary>
public static class ProtoUtil
{
    static readonly Lazy<Task> preparing = new(static () => Task.Run(static () =>
    {
        foreach (Type record in typeof(ProtoUtil).Assembly.GetTypes())
            if (record.IsDefined(typeof(ProtoContractAttribute), false)) RuntimeTypeModel.Default.Add(record, true);
        RuntimeTypeModel.Default.CompileInPlace();
    }));

    /// <summary>Works out how records are written, on another thread: the first message would hold up its frame for 100 ms.</summary>
    public static void Prepare() => _ = preparing.Value;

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
