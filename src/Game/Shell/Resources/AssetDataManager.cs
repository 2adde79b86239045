using System;
using System.Collections.Generic;
using System.Linq;

namespace DravGame.Framework;

/// <summary>Records of all assets in the asset lists, by name. The letter case is ignored.</summary>
public sealed class AssetDataManager : Singleton<AssetDataManager>
{
    readonly Dictionary<string, AssetData> assetsDataDict = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The records of all assets, grouped by when the assets are loaded. Here the letter case of names counts.</summary>
    readonly Dictionary<EResWhenLoad, Dictionary<string, AssetData>> filterDict = Enum.GetValues<EResWhenLoad>()
        .ToDictionary(when => when, _ => new Dictionary<string, AssetData>());

    /// <summary>Adds the record of an asset, replacing an older one of that name.</summary>
    public void AddAssetData(AssetData data)
    {
        assetsDataDict[data.name] = data;
        if (filterDict.TryGetValue(data.whenLoad, out var moment)) moment[data.name] = data;
    }

    public AssetData? GetAssetData(string name) => assetsDataDict.GetValueOrDefault(name);
    public IEnumerable<AssetData> GetAllDatas() => assetsDataDict.Values;
    public IEnumerable<AssetData> GetDatasByWhenLoad(EResWhenLoad whenLoad) => filterDict[whenLoad].Values;

    public void Remove(string name)
    {
        if (assetsDataDict.Remove(name, out AssetData? removed)) filterDict.GetValueOrDefault(removed.whenLoad)?.Remove(name);
    }

    public void Clear()
    {
        assetsDataDict.Clear();
        foreach (var moment in filterDict.Values) moment.Clear();
    }
}
