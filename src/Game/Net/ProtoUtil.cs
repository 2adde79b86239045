using System;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using ProtoBuf;
using ProtoBuf.Meta;

namespace DravNet;

/// <summary>Serializes protocol records. Reading throws when the bytes are no such record.</summary>
public static class ProtoUtil
{
    static readonly Lazy<Task> preparing = new(static () => Task.Run(static () =>
    {
        RuntimeTypeModel model = RuntimeTypeModel.Default;
        Type[] records = [.. typeof(ProtoUtil).Assembly.GetTypes().Where(static type => type.IsDefined(typeof(ProtoContractAttribute), false))];
        foreach (Type record in records) model.Add(record, true);
        model.CompileInPlace();
        // Each record is written and read once, because the generated code is compiled to machine code only when it first runs.
        foreach (Type record in records)
        {
            using var stream = new MemoryStream();
            model.Serialize(stream, Activator.CreateInstance(record)!);
            stream.Position = 0;
            model.Deserialize(stream, null, record);
        }
    }));

    /// <summary>
    /// Compiles the code that writes and reads records, on another thread. Without this the first result of a match holds up the client, and then the
    /// server, for some 200 ms each.
    /// </summary>
    public static void Prepare() => _ = preparing.Value;

    public static byte[] SerializeProto<T>(T instance)
    {
        using var stream = new MemoryStream();
        Serializer.Serialize(stream, instance);
        return stream.ToArray();
    }

    public static T DeserializeProto<T>(MsgObject message) => Serializer.Deserialize<T>(Body(message));
    public static T DeserializeProto<T>(byte[] buf) => Serializer.Deserialize<T>(buf.AsSpan());

    /// <summary>Reads a message into an existing record: single fields are replaced, lists are extended.</summary>
    public static T MergeProto<T>(MsgObject message, T instance) => Serializer.Deserialize(Body(message), instance);

    static ReadOnlySpan<byte> Body(MsgObject message) => message.msgBody.AsSpan(0, message.getLen());
}
