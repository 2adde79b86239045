namespace DravGame.Framework;

/// <summary>Fixed names of the update, and the version that runs.</summary>
public static class AssetsMgtConst
{
    public const string Manifest = "AssetBundleManifest";

    /// <summary>Idle seconds after which a bundle is closed.</summary>
    public const int DeafultABCacheTime = 60;

    public static string CurrentVersion { get; set; } = "";
    public static string BuildNum { get; private set; } = "";
}
