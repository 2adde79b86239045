namespace DravGame.Framework;

/// <summary>The version that runs, as the version file tells it.</summary>
public static class AssetsMgtConst
{
    public static string CurrentVersion { get; set; } = "";
    public static string BuildNum { get; private set; } = "";
}
