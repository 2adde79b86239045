using Engine.Content;

namespace DravGame.Framework;

// Loading of bundles and their dependencies. Bundles stay open while they are used from time to time.
public sealed partial class RM
{
    BundleManifest? manifest;

    /// <summary>Returns a bundle, opening it if needed; null when its file is missing or damaged. Unused bundles are closed after a while.</summary>
    public Bundle? LoadAssetBundle(AssetData data)
    {
        if (ResManager.Instance.GetResource<Bundle>(data.name) is { } open)
        {
            ABCacheTimer.Instance.ResetABTime(data.name);
            return open;
        }
        string folder = data.version != 0 ? DownloadDir : StreamingAssetsDir + Folder;
        if (PlaceIn(folder, data.name) is not { } file) return null;
        if (Bundle.Open(file) is not { } bundle)
        {
            MDebug.LogError($"The bundle {data.name} cannot be opened");
            return null;
        }
        ResManager.Instance.AddResource(data.name, EResType.ASSETBUNDLE, bundle);
        float time = ClientDataBase.ClientDataBaseManager.Get().GetLoadedTable<TableABCacheTimerScriptable>()?.GetData(data.name)?.time
            ?? AssetsMgtConst.DeafultABCacheTime;
        ABCacheTimer.Instance.AddABCache(new ABCache(data.name, time, bundle));
        return bundle;
    }

    /// <summary>Opens the bundle that contains an asset, and all bundles that it depends on.</summary>
    public Bundle? InteralLoadBundle(AssetData data)
    {
        if (BundleOf(data) is not { } record) return null;
        var open = ResManager.Instance.GetResource<Bundle>(record.name);
        LoadDependencies(record.name);
        return open ?? LoadAssetBundle(record);
    }

    public object? LoadAsset(AssetData data) => InteralLoadBundle(data)?.Load<object>(data.assetNameInBundle);
    public object? LoadAssetNoDepn(AssetData data) => BundleOf(data) is { } record ? LoadAssetBundle(record)?.Load<object>(data.assetNameInBundle) : null;

    public void LoadDependencies(string bundle)
    {
        InitManifest();
        if (manifest is null)
        {
            MDebug.LogError("Please initialize AssetBundleManifest by calling AssetBundleManager.Initialize()");
            return;
        }
        foreach (string needed in manifest.NeededBy(bundle))
        {
            if (AssetDataManager.Instance.GetAssetData(needed) is { } record) LoadAssetBundle(record);
            else MDebug.LogError($"{bundle} depends on the bundle {needed}, which is in no asset list");
        }
    }

    public void InitManifest() => manifest = manifest.Live() ?? ResManager.Instance.GetResource<BundleManifest>(AssetsMgtConst.Manifest);

    static AssetData? BundleOf(AssetData data)
    {
        if (AssetDataManager.Instance.GetAssetData(data.path) is { } record) return record;
        MDebug.LogError($"{data.name} belongs to the bundle {data.path}, which is in no asset list");
        return null;
    }
}
