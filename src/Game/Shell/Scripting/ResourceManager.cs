using System;
using System.Collections;
using System.Collections.Generic;
using DravGame;
using Engine.Content;
using Engine.Visuals;
using Pellmar;

namespace Kessbar;

/// <summary>Loads assets by path for scripts.</summary>
public sealed class ResourceManager : Manager
{
    readonly Dictionary<string, Bundle> bundles = [];

    public object? LoadAsset(string name) => TemplateHelper.RMResourcesLoad<object>(name);
    public object? LoadAsset(string abname, string assetname) => LoadAssetBundle(abname.ToLowerInvariant())?.Load<object>(assetname);

    /// <summary>Loads an asset from a bundle at the end of the frame, and passes it to the callback; null when it is missing.</summary>
    public void LoadAsset(string abname, string assetname, Action<object?>? func) => Run(LoadLater(abname, assetname, func));

    public Sprite? LoadSpriteAsset(string name) => null;
    public Material? LoadMaterialAsset(string name) => TemplateHelper.RMResourcesLoad<Material>(name.Contains(".mat") ? name : name + ".mat");

    public Bundle? LoadAssetBundle(string abname)
    {
        if (!abname.EndsWith(AppConst.ExtName, StringComparison.Ordinal)) abname += AppConst.ExtName;
        if (bundles.TryGetValue(abname, out Bundle? known)) return known;
        string path = Util.DataPath + abname;
        MDebug.LogWarning("LoadFile::>> " + path);
        LoadDependencies(abname);
        if (Bundle.Open(path) is { } bundle) return bundles[abname] = bundle;
        MDebug.LogError("There is no bundle " + path);
        return null;
    }

    /// <summary>Loads nothing and logs an error, since this loader knows no dependencies. Load such bundles by <see cref="DravGame.Framework.RM"/>.</summary>
    public void LoadDependencies(string name) => MDebug.LogError("Please initialize AssetBundleManifest by calling AssetBundleManager.Initialize()");

    IEnumerator LoadLater(string abname, string assetname, Action<object?>? func)
    {
        yield return Routine.FrameEnd;
        object? asset = LoadAsset(abname, assetname);
        func?.Invoke(asset);
    }
}
