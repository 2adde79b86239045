using System;
using System.IO;
using System.Security.Cryptography;
using DravGame.Framework;

namespace DravGame;

/// <summary>
/// Checks and stores downloaded asset files. A file is valid when it has the size in the asset list, and also the same hash if its
/// address ends in "#sha256=…".
/// </summary>
static class DownloadedFile
{
    const string HashMark = "#sha256=", Unfinished = ".part";

    /// <summary>Returns true when the file of the asset is stored and valid.</summary>
    public static bool IsGood(AssetData data) =>
        RM.PlaceIn(RM.DownloadDir, data.name) is { } place && File.Exists(place) && WhyRefused(data, File.ReadAllBytes(place)) is null;

    /// <summary>Returns why the bytes do not match the asset list; null when they do.</summary>
    public static string? WhyRefused(AssetData data, byte[] bytes)
    {
        if (data.size > 0 && bytes.Length != data.size) return $"{data.name} has {bytes.Length} bytes instead of {data.size}";
        int mark = data.path.IndexOf(HashMark, StringComparison.Ordinal);
        if (mark < 0) return null;
        string hash = Convert.ToHexString(SHA256.HashData(bytes));
        return hash.Equals(data.path[(mark + HashMark.Length)..], StringComparison.OrdinalIgnoreCase) ? null : $"{data.name} is not what the list says";
    }

    /// <summary>Replaces a file atomically: after a crash, either the old or the new file is there, whole.</summary>
    public static void Write(string place, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(place)!);
        File.WriteAllBytes(place + Unfinished, bytes);
        File.Move(place + Unfinished, place, overwrite: true);
    }
}
