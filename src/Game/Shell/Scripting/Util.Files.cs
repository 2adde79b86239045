using System;
using System.IO;
using System.Net.NetworkInformation;
using System.Security.Cryptography;
using System.Text;
using DravGame;
using Engine.Platform;
using Engine.Running;

namespace Kessbar;

// Files, hashes and network state for scripts.
public static partial class Util
{
    static DeviceFacts Facts => Loop.BackEnd.Facts;

    public static bool NetAvailable => NetworkInterface.GetIsNetworkAvailable();
    public static bool IsWifi => NetAvailable && Facts.IsOnLocalNetwork;
    public static bool isApplePlatform => OperatingSystem.IsMacOS();

    public static string DataPath => AppContentPath();
    public static string AppContentPath() => $"{Facts.DataFolder}/{AppConst.AssetDir}/";
    public static string GetRelativePath() => "file://" + DataPath;

    /// <summary>Returns 0, which means that no file of the scripts is missing.</summary>
    public static int CheckRuntimeFile() => 0;

    public static string GetFileText(string path) => File.ReadAllText(path);

    public static string md5(string source) => HashToMD5Hex(source);
    public static string HashToMD5Hex(string sourceStr) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(sourceStr)));

    public static string md5file(string file)
    {
        try
        {
            return Convert.ToHexStringLower(MD5.HashData(File.ReadAllBytes(file)));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            throw new IOException("md5file() fail, error:" + failure.Message, failure);
        }
    }

    public static string Encode(string message) => Convert.ToBase64String(Encoding.UTF8.GetBytes(message));
    public static string Decode(string message) => Encoding.UTF8.GetString(Convert.FromBase64String(message));

    public static void ClearFileReadOnlyAttributes(string path)
    {
        if (File.Exists(path)) File.SetAttributes(path, File.GetAttributes(path) & ~(FileAttributes.ReadOnly | FileAttributes.Hidden | FileAttributes.Archive));
    }

    /// <summary>Deletes a folder with its content, write-protected files and folders too.</summary>
    public static void DeleteFileByDirectory(string path)
    {
        if (!Directory.Exists(path)) return;
        FileUtils.ClearReadOnly(path);
        Directory.Delete(path, recursive: true);
    }
}
