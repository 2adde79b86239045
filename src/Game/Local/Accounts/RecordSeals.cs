using System;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;

namespace DravGame;

/// <summary>
/// Seals of the records that windows keep, so that a changed one does not count. The servers run in the folder of whoever has opened the first window,
/// and have to know the seals of those that ran in others: all of this machine share a key. Each folder has a copy of it, since the shared place may be
/// cleaned, and keeps all that it ever used, so that old seals stay good.
/// </summary>
public sealed class RecordSeals
{
    const int KeySize = 32;
    const UnixFileMode ReadableByAll = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.GroupRead | UnixFileMode.OtherRead;

    readonly string copies;

    /// <summary>The first one makes new seals.</summary>
    readonly string[] keys;

    /// <summary>False while the disk is full.</summary>
    bool isKept;

    /// <param name="folder">Of the servers. They have to own their port already: only one process may look for keys at a time.</param>
    /// <param name="shared">File that all users of the machine can read; null for servers that share nothing.</param>
    public RecordSeals(string folder, string? shared)
    {
        copies = CopiesIn(folder);
        string[] own = Read(copies);
        string key = own.FirstOrDefault() ?? Convert.ToHexString(RandomNumberGenerator.GetBytes(KeySize));
        if (shared is not null) key = Share(shared, key);
        keys = [key, .. own.Where(former => former != key)];
        isKept = keys.SequenceEqual(own);
        Keep();
    }

    /// <summary>A place that all users of this machine can write to, and where only the owner of a file can replace it.</summary>
    public static string SharedFile => Path.Combine(OperatingSystem.IsWindows() ? Environment.GetFolderPath(Environment.SpecialFolder.CommonApplicationData)
        : OperatingSystem.IsMacOS() ? "/Users/Shared" : "/var/tmp", "drav.seal");

    /// <summary>
    /// For a window at servers in another folder: those that start in its own one day have to know its player, even if the shared place is cleaned before.
    /// </summary>
    public static void CopyKey(string folder, string shared)
    {
        string copies = CopiesIn(folder);
        string[] own = Read(copies);
        if (TryReadShared(shared) is { } key && !own.Contains(key)) Write(copies, [key, .. own]);
    }

    public string Seal(string record)
    {
        Keep();
        return Seal(record, keys[0]);
    }

    public bool IsGood(string seal, string record) => Array.Exists(keys, key =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(Seal(record, key)), Encoding.UTF8.GetBytes(seal)));

    static string Seal(string record, string key) => Convert.ToHexString(HMACSHA256.HashData(Convert.FromHexString(key), Encoding.UTF8.GetBytes(record)));

    static bool IsKey(string text) => text.Length == KeySize * 2 && text.All(char.IsAsciiHexDigit);

    static string CopiesIn(string folder) => Path.Combine(folder, "seals", "keys");

    void Keep() => isKept = isKept || Write(copies, keys);

    static bool Write(string copies, string[] keys) => WholeFile.TryWrite(copies, string.Join('\n', keys), isPrivate: true) is null;

    static string[] Read(string copies)
    {
        try { return File.Exists(copies) ? [.. File.ReadLines(copies).Where(IsKey)] : []; }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { return []; }
    }

    /// <returns>The key that the machine shares: the one given where there was none, or where the file cannot be used.</returns>
    static string Share(string file, string key)
    {
        if (TryReadShared(file) is { } found) return found;
        try
        {
            File.Delete(file);
            using var next = new FileStream(file, FileMode.CreateNew, FileAccess.Write);
            if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(next.SafeFileHandle, ReadableByAll);
            next.Write(Encoding.ASCII.GetBytes(key));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            MDebug.LogWarning("Players of other log-ins may be strangers here: " + failure.Message);
        }
        return key;
    }

    /// <summary>Null where there is no key. Anybody may have put something there: a pipe would never end, and a link may lead anywhere.</summary>
    static string? TryReadShared(string file)
    {
        try
        {
            if (new FileInfo(file) is not { Exists: true, LinkTarget: null, Length: KeySize * 2 }) return null;
            using FileStream there = File.OpenRead(file);
            byte[] text = new byte[KeySize * 2];
            there.ReadExactly(text);
            return Encoding.ASCII.GetString(text) is var key && IsKey(key) ? key : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { return null; }
    }
}
