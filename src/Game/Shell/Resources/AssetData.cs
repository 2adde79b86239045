namespace DravGame;

/// <summary>Where an asset lives and how it is loaded.</summary>
public sealed class AssetData
{
    /// <summary>What callers ask for; for a bundle its file name.</summary>
    public string name = null!;

    /// <summary>0: shipped with the program; else downloaded.</summary>
    public int version;

    public int size;

    /// <summary>The place in the built-in store, the bundle that holds the asset, or the file in the package.</summary>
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
