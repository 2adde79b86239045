using ClientDataBase;

namespace DravGame;

/// <summary>Everything that can be loaded or downloaded, and where it is.</summary>
[Table("AssetsList", Key = nameof(name))]
public sealed class TableAssetsList : TableClassBase
{
    [Column(0)] public string name { get; set; }

    /// <summary>A greater version on the server makes the asset out of date. 0: a bundle within the program.</summary>
    [Column(1)] public int version { get; set; }
    [Column(2)] public int size { get; set; }

    /// <summary>By the way of loading: a built-in path, the row of the bundle, or a file within the program.</summary>
    [Column(3)] public string path { get; set; }
    [Column(4)] public int type { get; set; }
    [Column(5)] public int loadtype { get; set; }
    [Column(6)] public int whenload { get; set; }
    [Column(7)] public string assetNameInBundle { get; set; }
}
public sealed class TableAssetsListScriptable : TableLoader<TableAssetsListScriptable, string, TableAssetsList>;
public sealed class DictionaryTableAssetsList : SerializableDictionary<string, TableAssetsList>;

public static class TableAssetsListExtetions
{
    public static AssetData ToAssetData(this TableAssetsList asset) => new()
    {
        name = asset.name,
        version = asset.version,
        size = asset.size,
        path = asset.path,
        type = (EResType)asset.type,
        loadType = (ELoadTaskType)asset.loadtype,
        whenLoad = (EResWhenLoad)asset.whenload,
        assetNameInBundle = asset.assetNameInBundle,
    };
}

/// <summary>How many seconds a loaded bundle may lie idle; 0 keeps it.</summary>
[Table("ABCacheTimer", Key = nameof(name))]
public sealed class TableABCacheTimer : TableClassBase
{
    [Column(0)] public string name { get; set; }
    [Column(1)] public int time { get; set; }
}
public sealed class TableABCacheTimerScriptable : TableLoader<TableABCacheTimerScriptable, string, TableABCacheTimer>;
public sealed class DictionaryTableABCacheTimer : SerializableDictionary<string, TableABCacheTimer>;

/// <summary>Addresses by name: "versionUrl" and "appUrl" must be there.</summary>
[Table("Path", Key = nameof(name))]
public sealed class TablePath : TableClassBase
{
    [Column(0)] public string name { get; set; }
    [Column(1)] public string path { get; set; }
}
public sealed class TablePathScriptable : TableLoader<TablePathScriptable, string, TablePath>;
public sealed class DictionaryTablePath : SerializableDictionary<string, TablePath>;

[Table("ImageList")]
public sealed class TableImageList : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public string ContentImange { get; set; }
}
public sealed class TableImageListScriptable : TableLoader<TableImageListScriptable, int, TableImageList>;
public sealed class DictionaryTableImageList : SerializableDictionary<int, TableImageList>;

/// <summary>Tables to load at the start of the program, in this order.</summary>
[Table("PreloadCsv", Key = nameof(name))]
public sealed class TablePreloadCsv : TableClassBase
{
    [Column(0)] public string name { get; set; }
}
public sealed class TablePreloadCsvScriptable : TableLoader<TablePreloadCsvScriptable, string, TablePreloadCsv>;
public sealed class DictionaryTablePreloadCsv : SerializableDictionary<string, TablePreloadCsv>;
