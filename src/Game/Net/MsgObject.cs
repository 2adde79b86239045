using System;
using System.Buffers;
using DravGame;
using Kessbar;

namespace DravNet;

/// <summary>
/// A received message. It is reused with its body as soon as all callbacks have returned, so they have to decode or copy what they need later.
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

    /// <summary>Buffer with the body in its first <see cref="getLen"/> bytes. It is often longer than the body.</summary>
    public byte[] msgBody => bytes ?? [];
    public int getLen() => length;

    /// <summary>Returns the body for scripts that decode it themselves.</summary>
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
        // The body is released first, because the thread of a connection may reuse the object as soon as it is in the pool.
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
