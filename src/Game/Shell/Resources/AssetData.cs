namespace DravGame;

/// <summary>Record of an asset: where it is stored and how it is loaded.</summary>
public sealed class AssetData
{
    /// <summary>Name by which the asset is requested; for a bundle, its file name.</summary>
    public string name = null!;

    /// <summary>Version of the asset; 0 for assets that ship with the program, others are downloaded.</summary>
    public int version;

    public int size;

    /// <summary>Depending on the load type: path in the built-in store, name of the bundle, file in the package, or download address.</summary>
    public string path = null!;

    public EResType type;
    public ELoadTaskType loadType;
    public EResWhenLoad whenLoad;
    public string assetNameInBundle = null!;
}

public enum EResType
{
    NORMAL = 1, TEXT = 2, LUA = 3, BINARY = 4, SCENE = 5, SoundBank = 6, ASSETBUNDLE = 9, AB_MANIFEST = 10,
}

public enum ELoadTaskType { BUILTIN_RESOURCES = 0, WEB = 1, AB_FILE = 2, AB_FILE_NO_DEPEND = 3, LOCAL_FILE = 99 }

public enum EResWhenLoad { NEVER = 0, PRELOAD = 1, MUST_FIRST_LOADED = 99 }
