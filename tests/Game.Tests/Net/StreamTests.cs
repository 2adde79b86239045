using System;
using System.IO;
using DravGame;
using Xunit;

namespace Game.Tests.Net;

public class StreamTests
{
    const string Wire = "07" + "FFFE" + "01020304" + "0000000000000001" + "3FC00000" + "C000000000000000" + "0908";

    [Fact]
    public void StreamsAreBigEndianAndReadBack()
    {
        byte[] bytes = new byte[Wire.Length / 2];
        using (var writer = RecyclableStreamWriter.Create(bytes))
        {
            writer.Write((byte)7);
            writer.Write((short)-2);
            writer.Write(0x01020304);
            writer.Write(1L);
            writer.Write(1.5f);
            writer.Write(-2.0);
            writer.Write([9, 8]);
            Assert.Equal(0, writer.LeftSize);
        }
        Assert.Equal(Wire, Convert.ToHexString(bytes));

        using var reader = RecyclableStreamReader.Create(bytes);
        Assert.Equal(7, reader.ReadByte());
        Assert.Equal(0xFFFE, reader.ReadUInt16());
        reader.Skip(-2);
        Assert.Equal(-2, reader.ReadInt16());
        Assert.Equal((258, 772), (reader.ReadInt16(), reader.ReadInt16()));
        Assert.Equal(1, reader.ReadInt64());
        Assert.Equal(1.5f, reader.ReadSingle());
        Assert.Equal(-2.0, reader.ReadDouble());
        Assert.Equal([9, 8], reader.ReadBytes(2));
    }

    [Fact]
    public void TheFileWriterWritesTheSameBytes()
    {
        var file = new MemoryStream();
        using (var writer = new BigEndianBinaryWriter(file))
        {
            writer.Write((byte)7);
            writer.Write((short)-2);
            writer.Write(0x01020304);
            writer.Write(1L);
            writer.Write(1.5f);
            writer.Write(-2.0);
            writer.Write([9, 8]);
        }
        Assert.Equal(Wire, Convert.ToHexString(file.ToArray()));
    }

    [Fact]
    public void AStreamWithoutRoomStaysWhereItIs()
    {
        using var log = new LogLines();
        byte[] bytes = [1, 2, 3, 4, 5];
        byte[] target = [0];
        using var reader = RecyclableStreamReader.Create(bytes, 2, 5);
        Assert.Equal(0, reader.ReadInt32());
        Assert.Null(reader.ReadBytes(4));
        Assert.Null(reader.ReadBytes(-1));
        reader.ReadBytes(ref target, 2);
        reader.Skip(4);
        reader.Skip(-3);
        Assert.Equal((2, 3), (reader.Position, reader.LeftSize));

        using var writer = RecyclableStreamWriter.Create(bytes, 2, 5);
        writer.Write(-1);
        Assert.Equal(2, writer.Position);
        Assert.Equal([1, 2, 3, 4, 5], bytes);

        Assert.Collection(log,
            line => Assert.Contains("read 4 when bytes left is 3", line),
            line => Assert.Contains("ReadByters 4: End of stream.", line),
            line => Assert.Contains("ReadByters -1: End of stream.", line),
            line => Assert.Contains("ReadByters 2.", line),
            line => Assert.Contains("Write: End of stream!", line));
    }

    [Fact]
    public void ClosingTwiceGivesBackOnce()
    {
        var closed = RecyclableStreamReader.Create([1]);
        closed.Close();
        closed.Close();
        int seen = 0;
        // The pool reuses its oldest object first, so all objects are used after more calls than it can hold.
        for (int i = 0; i < 64; i++)
        {
            if (ReferenceEquals(RecyclableStreamReader.Create([1]), closed)) seen++;
        }
        Assert.Equal(1, seen);
    }
}
