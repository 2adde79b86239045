using System;
using System.IO;
using System.Text.Json;
using Assets.Scripts.AssetsExt;
using Engine.Content;
using Engine.Running;

namespace DravGame.Framework;

/// <summary>File names and addresses of the update, and the current version.</summary>
public static class AssetsMgtConst
{
    /// <summary>Path of the version record that ships with the program.</summary>
    public const string VersionName = "VersionBuild/version";

    /// <summary>File name of the version record that the last update has left in the folder for saved data.</summary>
    public const string Version = "version";

    public const string Manifest = "AssetBundleManifest", LocalAssetsListName = "AssetsList", LastAssetsListName = "AssetsList_Last", PathFile = "Path.csv";

    /// <summary>Seconds without use after which an asset bundle is closed.</summary>
    public const int DeafultABCacheTime = 60;

    public const int GamePort = 9911;

    static string curVersion = "", buildNum = "";

    static AssetsMgtConst() => StaticState.OnReset(static () => curVersion = buildNum = "");

    public static string CurrentVersion
    {
        get
        {
            GetVersionAndBuild();
            return curVersion;
        }
        set
        {
            GetVersionAndBuild();
            curVersion = value;
        }
    }

    public static string BuildNum
    {
        get
        {
            GetVersionAndBuild();
            return buildNum;
        }
    }

    /// <summary>Address of the version record. In the table of addresses it may also be the path of a file in the content folder.</summary>
    public static string WWWVersionPath
    {
        get
        {
            string path = TablePathScriptable.Get()?.GetData("versionUrl")?.path ?? "";
            return path == "" || path.Contains(':') ? path : new Uri(Path.Combine(Path.GetFullPath(Store.Folder), path)).AbsoluteUri;
        }
    }

    public static ServerInfoCdn[] GetServerList() =>
        Array.ConvertAll(Deployment.Current.ServerHosts, static host => new ServerInfoCdn { Ip = host, Port = GamePort });

    /// <summary>Reads the version record that ships with the program; null when it is missing.</summary>
    public static AssetVersion? ReadBuiltIn()
    {
        if (Store.Load<TextAsset>(VersionName) is { } text) return AssetVersion.Parse(text.Text);
        MDebug.LogWarning("Resource doesn't has version.txt");
        return null;
    }

    static void GetVersionAndBuild()
    {
        if (curVersion != "") return;
        string updated = $"{Loop.BackEnd.Facts.SavedFolder}/{VersionName}";
        try
        {
            if ((File.Exists(updated) ? AssetVersion.Parse(File.ReadAllText(updated)) : ReadBuiltIn()) is not { } version) return;
            curVersion = version.ToVersionString();
            buildNum = version.AppBuildNum.ToString(System.Globalization.CultureInfo.InvariantCulture);
        }
        catch (Exception failure) when (failure is JsonException or IOException or UnauthorizedAccessException)
        {
            MDebug.LogError($"The version record cannot be read: {failure.Message}");
        }
    }
}
