using System;
using System.Buffers.Binary;
using System.IO;
using System.IO.Compression;
using System.Text;
using DravGame;

namespace Benchmarks.Matches;

/// <summary>Where the heroes of many matches have walked, as a picture of the floor: camp 1 blue, camp 2 red, where both go violet.</summary>
sealed class Trails
{
    const int Fineness = 4, PixelSize = 3;

    int[][] visits = [];
    bool[] isFree = [];
    int width, height;
    float left, low;

    public void Begin(MapDataHolder map)
    {
        if (visits.Length > 0) return;
        (left, low, width, height) = (map.MapRange.X, map.MapRange.Y, (int)map.MapRange.Width * Fineness, (int)map.MapRange.Height * Fineness);
        visits = [new int[width * height], new int[width * height]];
        isFree = new bool[width * height];
        for (int i = 0; i < isFree.Length; i++) isFree[i] = map.FloorBlockArray[i / width / Fineness][i % width / Fineness].IsUsable();
    }

    public void Note(Character hero)
    {
        int x = (int)((hero.Position.x.ToFloat - left) * Fineness), y = (int)((hero.Position.z.ToFloat - low) * Fineness);
        if ((uint)x < (uint)width && (uint)y < (uint)height) visits[(hero.Camp - 1) % 2][y * width + x]++;
    }

    public void Save(string file)
    {
        double most = Math.Log(1 + Math.Max(Most(visits[0]), Most(visits[1])));
        int columns = width * PixelSize, rows = height * PixelSize;
        using var pixels = new MemoryStream();
        for (int y = rows - 1; y >= 0; y--)
        {
            pixels.WriteByte(0);
            for (int x = 0; x < columns; x++)
            {
                int cell = y / PixelSize * width + x / PixelSize;
                double blue = Math.Log(1 + visits[0][cell]) / most, red = Math.Log(1 + visits[1][cell]) / most;
                double ground = isFree[cell] ? 255 : 140;
                pixels.WriteByte((byte)(ground * (1 - blue)));
                pixels.WriteByte((byte)(ground * (1 - Math.Max(blue, red))));
                pixels.WriteByte((byte)(ground * (1 - red)));
            }
        }
        WritePng(file, columns, rows, pixels.ToArray());
    }

    static int Most(int[] all)
    {
        int most = 0;
        foreach (int one in all) most = Math.Max(most, one);
        return most;
    }

    static void WritePng(string file, int width, int height, byte[] pixels)
    {
        using var to = File.Create(file);
        to.Write([137, 80, 78, 71, 13, 10, 26, 10]);
        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        (header[8], header[9]) = (8, 2);
        WriteChunk(to, "IHDR", header);
        using var packed = new MemoryStream();
        using (var zip = new ZLibStream(packed, CompressionLevel.Fastest, true)) zip.Write(pixels);
        WriteChunk(to, "IDAT", packed.ToArray());
        WriteChunk(to, "IEND", []);
    }

    static void WriteChunk(Stream to, string name, byte[] content)
    {
        byte[] body = [.. Encoding.ASCII.GetBytes(name), .. content];
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, content.Length);
        to.Write(number);
        to.Write(body);
        uint check = 0xFFFFFFFF;
        foreach (byte one in body)
        {
            check ^= one;
            for (int bit = 0; bit < 8; bit++) check = (check & 1) != 0 ? check >> 1 ^ 0xEDB88320 : check >> 1;
        }
        BinaryPrimitives.WriteUInt32BigEndian(number, ~check);
        to.Write(number);
    }
}
