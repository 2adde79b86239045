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
    public static void MemMove(byte[] f_buff, int f_sourceIndex, int f_destIndex, int f_len)
    {
        for (int i = 0; i < f_len; i++) f_buff[f_destIndex + i] = f_buff[f_sourceIndex + i];
    }

    public static uint OpcodeToUInt(OpCode code) => (uint)code;
}
