using System;
using System.IO;
using Engine.Content;
using Engine.Running;

namespace DravGame.Framework;

/// <summary>
/// Loads all assets that the client requests by name: from the cache, from the place that the asset's record names, or else from the
/// built-in store.
/// </summary>
public sealed partial class RM : Singleton<RM>
{
    /// <summary>Subfolder with asset files: downloaded ones in the folder for saved data, built-in bundles in <see cref="StreamingAssetsDir"/>.</summary>
    const string Folder = "/res/";

    /// <summary>Folder of the files that ship with the program.</summary>
    public static string StreamingAssetsDir => Loop.BackEnd.Facts.DataFolder + "!assets";

    /// <summary>Folder of the files that updates download.</summary>
    public static string DownloadDir => Loop.BackEnd.Facts.SavedFolder + Folder;

    /// <param name="nameAsPath">Ignored; kept for scripts.</param>
    public T? GetResource<T>(string name, bool nameAsPath = false) where T : class
    {
        if (ResManager.Instance.GetResource<T>(name) is { } cached) return cached;
        if (AssetDataManager.Instance.GetAssetData(name) is { } data) return GetResourceFromAssetData<T>(data);
        return Store.Load<T>(RemoveExt(name));
    }

    public object? GetResource(string name, bool nameAsPath = false) => GetResource<object>(name);

    public T? GetResourceFromAssetData<T>(AssetData data) where T : class
    {
        switch (data.loadType)
        {
            case ELoadTaskType.WEB:
                if (data.type is EResType.ASSETBUNDLE or EResType.TEXT or EResType.LUA) return ReadFile(data, DownloadDir, data.name) as T;
                MDebug.LogError("Unknow Load Type");
                return null;
            case ELoadTaskType.LOCAL_FILE: return ReadFile(data, StreamingAssetsDir + "/", data.path) as T;
            case ELoadTaskType.BUILTIN_RESOURCES: return Store.Load<T>(FileUtils.RemoveFileExt(data.path));
            case ELoadTaskType.AB_FILE when data.type == EResType.SCENE:
                InteralLoadBundle(data);
                return null;
            case ELoadTaskType.AB_FILE: return Keep(data, LoadAsset(data)) as T;
            case ELoadTaskType.AB_FILE_NO_DEPEND: return Keep(data, LoadAssetNoDepn(data)) as T;
            default:
                MDebug.LogError("Unknow Load Type");
                return null;
        }
    }

    /// <summary>
    /// Returns the full path of an asset file; null for a name that leads out of the folder. Names come from a server and are not trusted.
    /// </summary>
    public static string? PlaceIn(string folder, string name)
    {
        string root = Path.GetFullPath(folder), place = Path.GetFullPath(Path.Combine(root, name));
        if (place.StartsWith(Path.TrimEndingDirectorySeparator(root) + Path.DirectorySeparatorChar, StringComparison.Ordinal)) return place;
        MDebug.LogError($"The path of an asset leads out of its folder: {name}");
        return null;
    }

    public void RemoveResource(string name) => ResManager.Instance.RemoveResource(name);
    public void Clear(string name) => ResManager.Instance.Clear(name);
    public void Clear(EResType type) => ResManager.Instance.Clear(type);

    /// <summary>Drops all loaded assets and the manifest of the bundles.</summary>
    public void Clear()
    {
        manifest = null;
        ResManager.Instance.Clear();
    }

    /// <summary>Returns the part of the path before its last dot.</summary>
    public static string RemoveExt(string path) => path.LastIndexOf('.') is var end and >= 0 ? path[..end] : path;

    /// <summary>Returns the part of the path after its last slash.</summary>
    public static string GetFileName(string path) => path[(path.LastIndexOf('/') + 1)..];

    static object? ReadFile(AssetData data, string folder, string name)
    {
        if (PlaceIn(folder, name) is not { } file || !File.Exists(file)) return null;
        return data.type switch
        {
            EResType.ASSETBUNDLE => Bundle.Open(file),
            EResType.TEXT or EResType.LUA => new LoadText(File.ReadAllBytes(file)),
            _ => null,
        };
    }

    static object? Keep(AssetData data, object? asset)
    {
        if (asset is not null) ResManager.Instance.AddResource(data.name, data.type, asset);
        return asset;
    }
}
