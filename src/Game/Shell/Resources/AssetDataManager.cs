using System;
using System.Collections.Generic;
using System.Linq;

namespace DravGame.Framework;

/// <summary>The records of all assets that a list names, whatever the letter case of their names.</summary>
public sealed class AssetDataManager : Singleton<AssetDataManager>
{
    readonly Dictionary<string, AssetData> assetsDataDict = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The letter case counts here.</summary>
    readonly Dictionary<EResWhenLoad, Dictionary<string, AssetData>> filterDict = Enum.GetValues<EResWhenLoad>().ToDictionary(when => when, _ => new Dictionary<string, AssetData>());

    /// <summary>Replaces the one of that name.</summary>
    public void AddAssetData(AssetData _assetData)
    {
        assetsDataDict[_assetData.name] = _assetData;
        if (filterDict.TryGetValue(_assetData.whenLoad, out var moment)) moment[_assetData.name] = _assetData;
    }

    public AssetData? GetAssetData(string _name) => assetsDataDict.GetValueOrDefault(_name);
    public IEnumerable<AssetData> GetAllDatas() => assetsDataDict.Values;
    public IEnumerable<AssetData> GetDatasByWhenLoad(EResWhenLoad _whenLoad) => filterDict[_whenLoad].Values;

    public void Remove(string _name)
    {
        if (assetsDataDict.Remove(_name, out AssetData? removed)) filterDict.GetValueOrDefault(removed.whenLoad)?.Remove(_name);
    }

    public void Clear()
    {
        assetsDataDict.Clear();
        foreach (var moment in filterDict.Values) moment.Clear();
    }
}
