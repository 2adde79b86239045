/*
 * Writes numbers and byte runs in sequence into a caller's array. The typed overloads convert a
 * value to big-endian bytes, and the private Write checks the room, copies them and moves the
 * position. Position then tells where the written data end. Writers come from the pool through
 * Create and go back with Close, or are made for a single owner with CreateNew.
 */
using System;
using System.Buffers.Binary;
using System.IO;

namespace DravGame;

/// <summary>Writes big-endian values. A value that does not fit is logged and not written at all.</summary>
public sealed class RecyclableStreamWriter : RecyclableStream
{
    static readonly CommonPool<RecyclableStreamWriter> pool = CommonPool.CreatePool<RecyclableStreamWriter>(16);

    public static RecyclableStreamWriter Create(byte[] stream) => Create(stream, 0, stream.Length);

    public static RecyclableStreamWriter Create(byte[] stream, int offset, int length)
    {
        RecyclableStreamWriter writer = pool.Spawn();
        writer.isDisposed = false;
        writer.Set(stream, offset, length);
        return writer;
    }

    /// <summary>Creates a writer outside the pool, which need not be closed.</summary>
    public static RecyclableStreamWriter CreateNew(byte[] stream, int offset, int length)
    {
        // Counting as disposed from the start makes Close do nothing, so this writer never enters
        // the pool. Writing does not look at the flag.
        var writer = new RecyclableStreamWriter { isDisposed = true };
        writer.Set(stream, offset, length);
        return writer;
    }

    public void Write(byte[] bytes) => Write(bytes, 0, bytes.Length);
    /// <summary>
    /// A range outside the source array throws in AsSpan, whereas lack of room in the target is
    /// only logged.
    /// </summary>
    public void Write(byte[] bytes, int offset, int length) => Write(bytes.AsSpan(offset, length));

    public void Write(byte value) => Write(new ReadOnlySpan<byte>(in value));
    public void Write(short value) => Write((ushort)value);
    public void Write(int value) => Write((uint)value);
    public void Write(long value) => Write((ulong)value);
    /// <summary>
    /// The bits are passed on as an integer, so floats get the same byte order as whole numbers.
    /// </summary>
    public void Write(float value) => Write(BitConverter.SingleToInt32Bits(value));
    public void Write(double value) => Write(BitConverter.DoubleToInt64Bits(value));

    public void Write(ushort value)
    {
        Span<byte> wire = stackalloc byte[2];
        BinaryPrimitives.WriteUInt16BigEndian(wire, value);
        Write(wire);
    }

    public void Write(uint value)
    {
        Span<byte> wire = stackalloc byte[4];
        BinaryPrimitives.WriteUInt32BigEndian(wire, value);
        Write(wire);
    }

    public void Write(ulong value)
    {
        Span<byte> wire = stackalloc byte[8];
        BinaryPrimitives.WriteUInt64BigEndian(wire, value);
        Write(wire);
    }

    protected override void Recycle() => pool.Recycle(this);

    void Write(ReadOnlySpan<byte> run)
    {
        // The whole run is checked before copying. With 3 bytes left, a uint is refused and the
        // position stays, so a following ushort still fits.
        if (!Has(run.Length))
        {
            MDebug.LogError(new EndOfStreamException("Write: End of stream!"));
            return;
        }
        run.CopyTo(bytes.AsSpan(index));
        index += run.Length;
    }
}
