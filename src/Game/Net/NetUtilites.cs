using System;
using System.Buffers.Binary;

namespace DravNet;

/// <summary>The order of bytes, for scripts that read messages by themselves. Arrays are turned round in place.</summary>
public static class NetUtilites
{
    public static ushort ByteReverse_ushort(ushort value) => BinaryPrimitives.ReverseEndianness(value);
    public static int ByteReverse_int(int value) => BinaryPrimitives.ReverseEndianness(value);
    public static uint ByteReverse_uint(uint value) => BinaryPrimitives.ReverseEndianness(value);

    public static ushort ByteReverse_ushort(byte[] data)
    {
        Array.Reverse(data, 0, sizeof(ushort));
        return BinaryPrimitives.ReadUInt16LittleEndian(data);
    }

    public static int ByteReverse_int(byte[] data) => (int)ByteReverse_uint(data);

    public static uint ByteReverse_uint(byte[] data)
    {
        Array.Reverse(data, 0, sizeof(uint));
        return BinaryPrimitives.ReadUInt32LittleEndian(data);
    }

    /// <summary>Byte by byte from the first: a move to a later place that overlaps repeats what it has written.</summary>
    public static void MemMove(byte[] buffer, int sourceIndex, int destinationIndex, int length)
    {
        for (int i = 0; i < length; i++) buffer[destinationIndex + i] = buffer[sourceIndex + i];
    }

    public static uint OpcodeToUInt(OpCode code) => (uint)code;
}
