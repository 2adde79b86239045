using System;

namespace DravGame;

/// <summary>
/// A cursor over somebody else's byte array, which it never grows. Both bounds are places in the array,
/// so reading or writing goes on up to place <c>length</c>, wherever it began.
/// </summary>
public abstract class RecyclableStream : IDisposable
{
    protected byte[] bytes = [];
    protected int length;
    protected int index;
    protected bool isDisposed;

    public int Position => index;
    public int Length => length;
    public int LeftSize => length - index;

    public void Set(byte[] bytes, int offset, int length)
    {
        this.bytes = bytes;
        this.length = length;
        index = offset;
    }

    /// <summary>Backwards too. A step over either end is not taken.</summary>
    public void Skip(int offset)
    {
        if (LeftSize >= offset && index + offset >= 0) index += offset;
    }

    /// <summary>Gives the stream back to its pool, once.</summary>
    public void Close()
    {
        if (isDisposed) return;
        Set([], 0, 0);
        isDisposed = true;
        Recycle();
    }

    public void Dispose() => Close();

    protected abstract void Recycle();

    protected bool Has(int count) => count >= 0 && count <= LeftSize;
}
