using System;
using System.Buffers.Binary;

namespace DravNet;

/// <summary>Converts the byte order for scripts that read messages themselves. Arrays are reversed in place.</summary>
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

    /// <summary>Copies bytes one by one from the first on. If a later destination overlaps the source, the first bytes are therefore repeated.</summary>
    public static void MemMove(byte[] buffer, int sourceIndex, int destinationIndex, int length)
    {
        for (int i = 0; i < length; i++) buffer[destinationIndex + i] = buffer[sourceIndex + i];
    }

    public static uint OpcodeToUInt(OpCode code) => (uint)code;
}
