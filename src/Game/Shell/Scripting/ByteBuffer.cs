using System.IO;

namespace Kessbar;

/// <summary>Byte buffer for scripts: created from bytes it reads, created empty it writes.</summary>
public sealed class ByteBuffer
{
    public MemoryStream stream { get; }
    public BinaryWriter? writer { get; }
    public BinaryReader? reader { get; }

    public ByteBuffer()
    {
        stream = new MemoryStream();
        writer = new BinaryWriter(stream);
    }

    public ByteBuffer(byte[] data, int offset, int count)
    {
        stream = new MemoryStream(data, offset, count);
        reader = new BinaryReader(stream);
    }

    public byte[] ToBytes()
    {
        writer?.Flush();
        return stream.ToArray();
    }
}
