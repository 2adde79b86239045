using System;

namespace DravGame;

/// <summary>
/// Base of the reader and the writer for byte arrays. The array belongs to the caller and never grows. <c>length</c> is the index in the array at which reading
/// or writing ends, whatever the index at which it began.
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

    /// <summary>Moves the position in the array, also backwards. A step beyond either end is ignored.</summary>
    public void Skip(int offset)
    {
        if (LeftSize >= offset && index + offset >= 0) index += offset;
    }

    /// <summary>Returns the stream to its pool. Further calls do nothing.</summary>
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
