namespace Engine.Platform;

/// <summary>What is known of the machine. The kind is "Android" whatever it is: the one answer that suits every caller.</summary>
public sealed record DeviceFacts
{
    public string Kind { get; init; } = "Android";
    public string Name { get; init; } = "Desktop";
    public string Model { get; init; } = "Desktop";

    /// <summary>"Unknown", "Handheld", "Console" or "Desktop"; it goes with the kind.</summary>
    public string Form { get; init; } = "Handheld";

    public string SystemName { get; init; } = "Desktop";
    public string UniqueId { get; init; } = "desktop";
    public int ProcessorCount { get; init; } = 8;
    public int ProcessorMegahertz { get; init; } = 2000;
    public int MemoryMegabytes { get; init; } = 8192;
    public string GraphicsName { get; init; } = "";
    public string GraphicsVersion { get; init; } = "";
    public int GraphicsId { get; init; }
    public int GraphicsKind { get; init; }
    public int GraphicsMemoryMegabytes { get; init; } = 1024;
    public int ShaderLevel { get; init; } = 30;
    public int LargestTexture { get; init; } = 4096;
    public bool DrawsOnOwnThread { get; init; }

    /// <summary>Reached through a local network, not a telephone company.</summary>
    public bool IsOnLocalNetwork { get; init; } = true;

    public bool IsOnline { get; init; } = true;

    /// <summary>False without a graphics processor: then the cheap effects are chosen.</summary>
    public bool HasShadows { get; init; }

    public int ScreenWidth { get; init; } = 1280;
    public int ScreenHeight { get; init; } = 720;
    public float DotsPerInch { get; init; } = 96;

    /// <summary>As a phone feels them; a desktop stands still.</summary>
    public Vec3 Gravity { get; init; } = new(0, -1, 0);
    public Quat Attitude { get; init; } = Quat.Identity;

    public string Version { get; init; } = "1.0.0";
    public string Identifier { get; init; } = "drav";
    public string DataFolder { get; init; } = "";
    public string SavedFolder { get; init; } = "";
}

/// <summary>A pulse is felt in the hand; its text says how. Hosts without such a thing ignore it.</summary>
public enum HostWish { Clipboard, WebPage, Quit, Pulse }

/// <summary>Something that only the host of the window can do.</summary>
public readonly record struct HostRequest(HostWish Wish, string Text = "");
