using System.Text.Json;

namespace Assets.Scripts.AssetsExt;

/// <summary>Version record of the patch server: the newest version, and the addresses of everything that an update needs.</summary>
public sealed class AssetVersion
{
    static readonly JsonSerializerOptions form = new() { IncludeFields = true };

    /// <summary>One of the four parts of the version number AppMarket.AppType.AppVersion.AssetsVersion.</summary>
    public int AppMarket, AppType, AppVersion, AssetsVersion;

    /// <summary>Address of a bundle with the list of assets; empty when there is nothing to update.</summary>
    public string AssetsListPath = "";

    public int AppBuildNum;

    /// <summary>Address of a notice to show on the entrance screen; empty for none.</summary>
    public string NoticeUrl = "";

    public string AppUrl = "";
    public bool IsServerStoped;
    public string ServerStopTip = "";
    public ServerInfoCdn[] ServerList = [];

    (int, int, int, int) Version => (AppMarket, AppType, AppVersion, AssetsVersion);

    /// <exception cref="JsonException">The text is not a version record.</exception>
    public static AssetVersion Parse(string text)
    {
        AssetVersion version = JsonSerializer.Deserialize<AssetVersion>(text, form) ?? throw new JsonException("it is empty");
        // Many servers write null for an address that is not set.
        version.AssetsListPath ??= "";
        version.NoticeUrl ??= "";
        return version;
    }

    public string ToJson() => JsonSerializer.Serialize(this, form);
    public string ToVersionString() => $"{AppMarket}.{AppType}.{AppVersion}.{AssetsVersion}";

    /// <summary>True when another version is the same, or differs only in its assets.</summary>
    public bool IsMajorVersionSame(AssetVersion? b) => b is not null && (AppMarket, AppType, AppVersion) == (b.AppMarket, b.AppType, b.AppVersion);

    public static bool operator ==(AssetVersion? a, AssetVersion? b) => a is null || b is null ? a is null && b is null : a.Version == b.Version;
    public static bool operator !=(AssetVersion? a, AssetVersion? b) => !(a == b);
    public static bool operator >(AssetVersion? a, AssetVersion? b) => a is not null && b is not null && a.Version.CompareTo(b.Version) > 0;
    public static bool operator <(AssetVersion? a, AssetVersion? b) => !(a > b) && a != b;

    public override bool Equals(object? other) => other is AssetVersion version && this == version;
    public override int GetHashCode() => ((AppMarket * 7 + AppType) * 7 + AppVersion) * 7 + AssetsVersion + 31213;
}

/// <summary>Address of a game server that the player can choose.</summary>
public struct ServerInfoCdn
{
    public string Ip;
    public int Port;
}
