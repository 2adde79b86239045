using System;
using System.Buffers.Binary;
using System.IO;
using System.IO.Compression;
using System.Text;
using DravGame;

namespace Benchmarks.Matches;

/// <summary>Where the heroes of many matches have walked, as a picture of the floor: camp 1 blue, camp 2 red, both dark.</summary>
sealed class Trails
{
    const int Fineness = 4, PixelSize = 3;

    float left, low;

    public int Width { get; set; }

    /// <summary>Frames in each cell, by camp.</summary>
    public int[][] Visits { get; set; } = [];

    public bool[] IsFree { get; set; } = [];

    public void Begin(MapDataHolder map)
    {
        (left, low) = (map.MapRange.X, map.MapRange.Y);
        if (Visits.Length > 0) return;
        Width = (int)map.MapRange.Width * Fineness;
        IsFree = new bool[Width * (int)map.MapRange.Height * Fineness];
        for (int i = 0; i < IsFree.Length; i++) IsFree[i] = map.FloorBlockArray[i / Width / Fineness][i % Width / Fineness].IsUsable();
        Visits = [new int[IsFree.Length], new int[IsFree.Length]];
    }

    public void Add(Trails other)
    {
        if (Visits.Length == 0) (Width, Visits, IsFree) = (other.Width, other.Visits, other.IsFree);
        else
            for (int i = 0; i < IsFree.Length; i++) (Visits[0][i], Visits[1][i]) = (Visits[0][i] + other.Visits[0][i], Visits[1][i] + other.Visits[1][i]);
    }

    public void Note(Character hero)
    {
        int x = (int)((hero.Position.x.ToFloat - left) * Fineness), y = (int)((hero.Position.z.ToFloat - low) * Fineness);
        if ((uint)x < (uint)Width && (uint)y < (uint)(IsFree.Length / Width)) Visits[(hero.Camp - 1) % 2][y * Width + x]++;
    }

    public void Save(string file)
    {
        double most = Math.Log(1 + Math.Max(Most(Visits[0]), Most(Visits[1])));
        int columns = Width * PixelSize, rows = IsFree.Length / Width * PixelSize;
        using var pixels = new MemoryStream();
        for (int y = rows - 1; y >= 0; y--)
        {
            pixels.WriteByte(0);
            for (int x = 0; x < columns; x++)
            {
                int cell = y / PixelSize * Width + x / PixelSize;
                double blue = Math.Log(1 + Visits[0][cell]) / most, red = Math.Log(1 + Visits[1][cell]) / most;
                double ground = IsFree[cell] ? 255 : 140;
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
