/*
 * Reads numbers and byte runs in sequence from a caller's array, using pooled readers. Create
 * takes a reader from the pool and points it at the array, the Read methods all take their bytes
 * through Next, and Close returns the reader to the pool, after which it must not be used.
 */
using System;
using System.Buffers.Binary;
using System.IO;

namespace DravGame;

/// <summary>Reads big-endian values. Reading beyond the end is logged, returns 0 and does not move the position.</summary>
public sealed class RecyclableStreamReader : RecyclableStream
{
    static readonly CommonPool<RecyclableStreamReader> pool = CommonPool.CreatePool<RecyclableStreamReader>(16);

    public static RecyclableStreamReader Create(byte[] stream) => Create(stream, 0, stream.Length);

    /// <summary>
    /// The length is an end index, not a count: offset 4 and length 10 leave 6 bytes to read.
    /// </summary>
    public static RecyclableStreamReader Create(byte[] stream, int offset, int length)
    {
        RecyclableStreamReader reader = pool.Spawn();
        // Close has set this flag on a reused reader. If it stayed set, the next Close would
        // return early and the reader would not go back to the pool.
        reader.isDisposed = false;
        reader.Set(stream, offset, length);
        return reader;
    }

    public byte[] GetRawBuffer() => bytes;

    /// <summary>
    /// The pattern matches a span of exactly one byte, so the empty span of a failed Next gives 0.
    /// </summary>
    public byte ReadByte() => Next(1) is [var value] ? value : default;
    public ushort ReadUInt16() => BinaryPrimitives.TryReadUInt16BigEndian(Next(2), out ushort value) ? value : default;
    public short ReadInt16() => (short)ReadUInt16();
    public uint ReadUInt32() => BinaryPrimitives.TryReadUInt32BigEndian(Next(4), out uint value) ? value : default;
    public int ReadInt32() => (int)ReadUInt32();
    public ulong ReadUInt64() => BinaryPrimitives.TryReadUInt64BigEndian(Next(8), out ulong value) ? value : default;
    public long ReadInt64() => (long)ReadUInt64();
    public float ReadSingle() => BitConverter.Int32BitsToSingle(ReadInt32());
    public double ReadDouble() => BitConverter.Int64BitsToDouble(ReadInt64());

    /// <summary>
    /// Returns a copy, which is an empty array for length 0 and null for a negative length or one
    /// beyond the end.
    /// </summary>
    public byte[]? ReadBytes(int length)
    {
        if (!Has(length))
        {
            MDebug.LogError(new EndOfStreamException($"ReadByters {length}: End of stream."));
            return null;
        }
        return Next(length).ToArray();
    }

    /// <summary>Reads bytes to the beginning of the given array.</summary>
    public void ReadBytes(ref byte[] array, int length)
    {
        if (!Has(length)) MDebug.LogError(new EndOfStreamException($"ReadByters {length}: End of stream."));
        else if (array.Length < length) MDebug.LogError(new IndexOutOfRangeException($"ReadByters {length}."));
        else Next(length).CopyTo(array);
    }

    protected override void Recycle() => pool.Recycle(this);

    ReadOnlySpan<byte> Next(int count)
    {
        if (!Has(count))
        {
            MDebug.LogError(new EndOfStreamException($"read {count} when bytes left is {LeftSize}"));
            return default;
        }
        // The position moves first, so the slice starts at the old one: from index 4, a count of 2
        // moves to 6 and returns bytes 4 and 5.
        index += count;
        return bytes.AsSpan(index - count, count);
    }
}
