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

    byte[]? _bytes;
    int _length;
    bool _isDisposed;
    OpCode m_msgID;

    public static MsgObject Create(OpCode opCode, byte[] bytes, int offset, int length)
    {
        MsgObject message = Pool.Spawn();
        message._isDisposed = false;
        message.Fill(opCode, bytes, offset, length);
        return message;
    }

    public static CommonPool<MsgObject> EnsurePoolCreated() => Pool;

    public OpCode msgID { get => m_msgID; set => m_msgID = value; }
    public OpCode getMsgID() => m_msgID;

    /// <summary>Often longer than the message: only the first <see cref="getLen"/> bytes are its own.</summary>
    public byte[] msgBody => _bytes ?? [];
    public int getLen() => _length;

    /// <summary>For scripts that decode the body themselves.</summary>
    public ByteBuffer getBody() => new(msgBody, 0, _length);

    public void Fill(OpCode opCode, byte[] bytes, int offset, int length)
    {
        GiveBodyBack();
        m_msgID = opCode;
        _length = length;
        _bytes = ArrayPool<byte>.Shared.Rent(length);
        Buffer.BlockCopy(bytes, offset, _bytes, 0, length);
    }

    public void Release()
    {
        if (_isDisposed) return;
        _isDisposed = true;
        // The body goes first: a connection's thread may take the object the moment it is back.
        GiveBodyBack();
        Pool.Recycle(this);
    }

    public void Dispose() => Release();

    void GiveBodyBack()
    {
        if (_bytes is null) return;
        ArrayPool<byte>.Shared.Return(_bytes);
        _bytes = null;
        _length = 0;
    }
}
