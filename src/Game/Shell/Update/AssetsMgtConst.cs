using System;
using System.IO;
using System.Text.Json;
using Assets.Scripts.AssetsExt;
using Engine.Content;
using Engine.Running;

namespace DravGame.Framework;

/// <summary>Names and places of the update, and the version that runs.</summary>
public static class AssetsMgtConst
{
    /// <summary>The version record that ships with the program, and the one that the last update has left in the saved data.</summary>
    public const string VersionName = "VersionBuild/version", Version = "version";

    public const string Manifest = "AssetBundleManifest", LocalAssetsListName = "AssetsList", LastAssetsListName = "AssetsList_Last", PathFile = "Path.csv";

    /// <summary>Idle seconds after which a bundle is closed.</summary>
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

    /// <summary>Address of the version record. One that is no address names a file of the content.</summary>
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

    /// <summary>The record that ships with the program.</summary>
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
