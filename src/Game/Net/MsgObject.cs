using System;
using System.Buffers;
using DravGame;

namespace DravNet;

/// <summary>
/// A received message. It and its body are used again as soon as its callbacks have returned: they
/// decode or copy what they keep.
/// </summary>
public sealed class MsgObject : IDisposable
{
    static readonly CommonPool<MsgObject> Pool = CommonPool.CreatePool<MsgObject>(64);

    byte[]? bytes;
    int length;
    bool isDisposed;

    public static MsgObject Create(OpCode opCode, byte[] bytes, int offset, int length) => Create(opCode, bytes.AsSpan(offset, length));

    public static MsgObject Create(OpCode opCode, ReadOnlySpan<byte> body)
    {
        MsgObject message = Pool.Spawn();
        message.isDisposed = false;
        message.Fill(opCode, body);
        return message;
    }

    public static CommonPool<MsgObject> EnsurePoolCreated() => Pool;

    public OpCode msgID { get; set; }
    public OpCode getMsgID() => msgID;

    /// <summary>Often longer than the message: only the first <see cref="getLen"/> bytes are its own.</summary>
    public byte[] msgBody => bytes ?? [];
    public int getLen() => length;

    /// <summary>For scripts that decode the body themselves.</summary>
    public ByteBuffer getBody() => new(msgBody, 0, length);

    public void Fill(OpCode opCode, byte[] bytes, int offset, int length) => Fill(opCode, bytes.AsSpan(offset, length));

    void Fill(OpCode opCode, ReadOnlySpan<byte> body)
    {
        GiveBodyBack();
        msgID = opCode;
        length = body.Length;
        bytes = ArrayPool<byte>.Shared.Rent(length);
        body.CopyTo(bytes);
    }

    public void Release()
    {
        if (isDisposed) return;
        isDisposed = true;
        // The body goes first: a connection's thread may take the object the moment it is back.
        GiveBodyBack();
        Pool.Recycle(this);
    }

    public void Dispose() => Release();

    void GiveBodyBack()
    {
        if (bytes is null) return;
        ArrayPool<byte>.Shared.Return(bytes);
        bytes = null;
        length = 0;
    }
}
