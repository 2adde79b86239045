using System;
using System.Buffers.Binary;
using System.IO;
using System.Text;

namespace DravGame;

/// <summary>Writes numbers big-endian to a file or another stream.</summary>
public class BigEndianBinaryWriter : BinaryWriter
{
    public BigEndianBinaryWriter(Stream output) : base(output) { }
    public BigEndianBinaryWriter(Stream output, Encoding encoding) : base(output, encoding) { }

    public override void Write(short value) => base.Write(BinaryPrimitives.ReverseEndianness(value));
    public override void Write(ushort value) => base.Write(BinaryPrimitives.ReverseEndianness(value));
    public override void Write(int value) => base.Write(BinaryPrimitives.ReverseEndianness(value));
    public override void Write(uint value) => base.Write(BinaryPrimitives.ReverseEndianness(value));
    public override void Write(long value) => base.Write(BinaryPrimitives.ReverseEndianness(value));
    public override void Write(ulong value) => base.Write(BinaryPrimitives.ReverseEndianness(value));
    public override void Write(float value) => Write(BitConverter.SingleToInt32Bits(value));
    public override void Write(double value) => Write(BitConverter.DoubleToInt64Bits(value));
    public override void Write(decimal value) => throw new NotImplementedException("WriteDecimal is not supported!");
}
