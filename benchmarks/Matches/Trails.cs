using System;
using System.IO;
using DravGame;
using Engine.Visuals;

namespace Benchmarks.Matches;

/// <summary>Where the heroes of many matches have walked, as a picture of the floor: blue for camp 1, red for camp 2, dark for both.</summary>
sealed class Trails
{
    const int Fineness = 4, PixelSize = 3;

    float left, low;

    public int Width { get; set; }

    /// <summary>Number of frames that heroes have spent in each cell of the floor, by camp.</summary>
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
        var pixels = new uint[columns * rows];
        for (int i = 0; i < pixels.Length; i++)
        {
            int cell = i / columns / PixelSize * Width + i % columns / PixelSize;
            double blue = Math.Log(1 + Visits[0][cell]) / most, red = Math.Log(1 + Visits[1][cell]) / most;
            double ground = IsFree[cell] ? 255 : 140;
            pixels[i] = (uint)(ground * (1 - blue)) | (uint)(ground * (1 - Math.Max(blue, red))) << 8 | (uint)(ground * (1 - red)) << 16;
        }
        File.WriteAllBytes(file, Png.Encode(columns, rows, pixels));
    }

    static int Most(int[] all)
    {
        int most = 0;
        foreach (int one in all) most = Math.Max(most, one);
        return most;
    }
}
