using ClientDataBase;

namespace DravGame;

/// <summary>Asset list: everything that can be loaded or downloaded, with its location.</summary>
[Table("AssetsList", Key = nameof(name))]
public sealed class TableAssetsList : TableClassBase
{
    [Column(0)] public string name { get; set; }

    /// <summary>Version of the asset. It is downloaded when the server has a greater one; 0 for assets that ship with the program.</summary>
    [Column(1)] public int version { get; set; }
    [Column(2)] public int size { get; set; }

    /// <summary>Location, depending on the load type: path in the built-in store, name of the bundle, file in the package, or address.</summary>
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

/// <summary>Times after which unused bundles are closed, by the name of the bundle. In seconds; 0 keeps a bundle open.</summary>
[Table("ABCacheTimer", Key = nameof(name))]
public sealed class TableABCacheTimer : TableClassBase
{
    [Column(0)] public string name { get; set; }
    [Column(1)] public int time { get; set; }
}
public sealed class TableABCacheTimerScriptable : TableLoader<TableABCacheTimerScriptable, string, TableABCacheTimer>;
public sealed class DictionaryTableABCacheTimer : SerializableDictionary<string, TableABCacheTimer>;

/// <summary>Addresses that updates need, by name: "versionUrl" of the version record and "appUrl" of the download page. Both rows are required.</summary>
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

/// <summary>Names of the tables to load at the start of the program, in this order.</summary>
[Table("PreloadCsv", Key = nameof(name))]
public sealed class TablePreloadCsv : TableClassBase
{
    [Column(0)] public string name { get; set; }
}
public sealed class TablePreloadCsvScriptable : TableLoader<TablePreloadCsvScriptable, string, TablePreloadCsv>;
public sealed class DictionaryTablePreloadCsv : SerializableDictionary<string, TablePreloadCsv>;
