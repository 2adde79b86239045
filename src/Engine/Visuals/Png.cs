/*
 * Turns packed colours into a complete PNG file in memory. Encode compresses the rows into one
 * block, then passes header, block and end mark in that order to Write, which frames each as a
 * chunk and gets its checksum from Sum. PNG stores the top row first, so the rows are read
 * backwards.
 */
using System;
using System.Buffers.Binary;
using System.IO;
using System.IO.Compression;

namespace Engine.Visuals;

/// <summary>Encodes pictures as PNG files.</summary>
public static class Png
{
    /// <summary>
    /// The CRC-32 polynomial with its bits reversed, which is why Sum shifts right and tests the
    /// lowest bit.
    /// </summary>
    const uint Polynomial = 0xEDB88320;

    /// <param name="pixels">Colours, lowest row first, with red in the lowest byte; their opacity is left out.</param>
    public static byte[] Encode(int width, int height, ReadOnlySpan<uint> pixels)
    {
        Span<byte> head = stackalloc byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, width);
        BinaryPrimitives.WriteInt32BigEndian(head[4..], height);
        (head[8], head[9]) = (8, 2); // bits a channel; red, green and blue

        var packed = new MemoryStream();
        using (var rows = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
        {
            // Byte 0 stays zero, which marks an unfiltered row; a row of 2 pixels takes 7 bytes.
            var row = new byte[1 + width * 3];
            for (int y = height - 1; y >= 0; y--)
            {
                for (int x = 0, at = 1; x < width; x++)
                {
                    uint colour = pixels[y * width + x];
                    row[at++] = (byte)colour;
                    row[at++] = (byte)(colour >> 8);
                    row[at++] = (byte)(colour >> 16);
                }
                rows.Write(row);
            }
        }

        var file = new MemoryStream();
        file.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10]);
        Write(file, "IHDR"u8, head);
        // The buffer may be longer than what was written, hence the cut. The ZLibStream must be
        // closed before this, since closing it writes the end of the data.
        Write(file, "IDAT"u8, packed.GetBuffer().AsSpan(0, (int)packed.Length));
        Write(file, "IEND"u8, []);
        return file.ToArray();
    }

    /// <summary>Writes a chunk: length, name, content, and a checksum of name and content.</summary>
    static void Write(Stream file, ReadOnlySpan<byte> name, ReadOnlySpan<byte> content)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, content.Length);
        file.Write(number);
        file.Write(name);
        file.Write(content);
        // The checksum starts with all bits set, runs on from name into content and is inverted at
        // the end.
        BinaryPrimitives.WriteUInt32BigEndian(number, ~Sum(Sum(uint.MaxValue, name), content));
        file.Write(number);
    }

    static uint Sum(uint sum, ReadOnlySpan<byte> bytes)
    {
        foreach (byte next in bytes)
        {
            sum ^= next;
            for (int bit = 0; bit < 8; bit++) sum = sum >> 1 ^ ((sum & 1) == 0 ? 0 : Polynomial);
        }
        return sum;
    }
}
