using System;
using System.IO;
using System.Security.Cryptography;
using DravGame.Framework;

namespace DravGame;

/// <summary>
/// The file of an asset that comes over the net. It counts only if it is what the list says: as long, and with the same hash where
/// the address ends in "#sha256=…".
/// </summary>
static class DownloadedFile
{
    const string HashMark = "#sha256=", Unfinished = ".part";

    /// <summary>It is there and whole.</summary>
    public static bool IsGood(AssetData data) =>
        RM.PlaceIn(RM.DownloadDir, data.name) is { } place && File.Exists(place) && WhyRefused(data, File.ReadAllBytes(place)) is null;

    /// <summary>Null if the bytes are what the list says.</summary>
    public static string? WhyRefused(AssetData data, byte[] bytes)
    {
        if (data.size > 0 && bytes.Length != data.size) return $"{data.name} has {bytes.Length} bytes instead of {data.size}";
        int mark = data.path.IndexOf(HashMark, StringComparison.Ordinal);
        if (mark < 0) return null;
        string hash = Convert.ToHexString(SHA256.HashData(bytes));
        return hash.Equals(data.path[(mark + HashMark.Length)..], StringComparison.OrdinalIgnoreCase) ? null : $"{data.name} is not what the list says";
    }

    /// <summary>Whatever happens meanwhile, the place holds the old file or the new one.</summary>
    public static void Write(string place, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(place)!);
        File.WriteAllBytes(place + Unfinished, bytes);
        File.Move(place + Unfinished, place, overwrite: true);
    }
}
