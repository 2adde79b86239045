using System;
using System.Collections.Generic;
using System.IO;
using DravGame;
using DravGame.Framework;
using Engine.Content;

namespace Kessbar;

/// <summary>
/// Finds scripts by path. Each script folder can have a bundle, which an update may have downloaded; without one, the script is read from
/// the client's content.
/// </summary>
public sealed class LuaLoader
{
    const string RootBundle = "lua";

    /// <summary>
    /// Script bundles by name, such as "lua_panels" for the script folder Panels. Missing bundles are stored as null, so that they are searched only once.
    /// </summary>
    readonly Dictionary<string, Bundle?> zipMap = [];

    public bool beZip = AppConst.LuaBundleMode;

    /// <summary>Opens script bundles from the asset lists. A missing bundle is remembered as missing.</summary>
    public void AddBundleFromRM(List<string> bundleNames)
    {
        foreach (string bundleName in bundleNames)
        {
            string name = bundleName.Replace("lua/", "");
            zipMap[name.Replace(AppConst.ExtName, "").ToLowerInvariant()] = RM.Instance.GetResource<Bundle>(name);
        }
    }

    /// <summary>Opens a script bundle that is in no asset list.</summary>
    public void AddBundle(string bundleName)
    {
        string path = Util.DataPath + bundleName.ToLowerInvariant();
        if (Bundle.Open(path) is { } bundle) zipMap[Path.GetFileNameWithoutExtension(path)] = bundle;
        else MDebug.LogError("AddBundle failed:" + path);
    }

    /// <param name="fileName">Path of the script, with or without ".lua".</param>
    public byte[]? ReadFile(string fileName)
    {
        string path = fileName.EndsWith(".lua", StringComparison.Ordinal) ? fileName[..^4] : fileName;
        return (beZip ? ReadBundled(path) : null) ?? Store.Load<TextAsset>("lua/" + path)?.Bytes;
    }

    byte[]? ReadBundled(string path)
    {
        int end = path.LastIndexOf('/');
        string key = end <= 0 ? RootBundle : $"{RootBundle}_{path[..end].ToLowerInvariant().Replace('/', '_')}";
        if (!zipMap.TryGetValue(key, out Bundle? bundle)) zipMap[key] = bundle = RM.Instance.GetResource<Bundle>(key + AppConst.ExtName);
        return bundle.Live()?.Load<TextAsset>(path[(end + 1)..] + ".lua.bytes")?.Bytes;
    }
}
