namespace Engine.Platform;

/// <summary>
/// Facts about the machine. <see cref="Kind"/> is the operating system that the game is told: always "Android", since all of the game works there.
/// </summary>
public sealed record DeviceFacts
{
    public string Kind { get; init; } = "Android";
    public string Name { get; init; } = "Desktop";
    public string Model { get; init; } = "Desktop";

    /// <summary>Type of device that goes with <see cref="Kind"/>: "Unknown", "Handheld", "Console" or "Desktop".</summary>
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

    /// <summary>Whether the machine is connected through a local network, not through a mobile one.</summary>
    public bool IsOnLocalNetwork { get; init; } = true;

    public bool IsOnline { get; init; } = true;

    /// <summary>Whether shadows can be drawn. False without a graphics processor; cheap effects are chosen then.</summary>
    public bool HasShadows { get; init; }

    public int ScreenWidth { get; init; } = 1280;
    public int ScreenHeight { get; init; } = 720;
    public float DotsPerInch { get; init; } = 96;

    /// <summary>Direction of gravity as a phone's sensor reports it; constant on a desktop.</summary>
    public Vec3 Gravity { get; init; } = new(0, -1, 0);
    public Quat Attitude { get; init; } = Quat.Identity;

    public string Version { get; init; } = "1.0.0";
    public string Identifier { get; init; } = "drav";
    public string DataFolder { get; init; } = "";
    public string SavedFolder { get; init; } = "";
}

/// <summary>
/// Kinds of requests to the host of the window. <see cref="Pulse"/> makes a phone vibrate, and the request's text names the kind of vibration; hosts
/// that cannot vibrate ignore it.
/// </summary>
public enum HostWish { Clipboard, WebPage, Quit, Pulse }

/// <summary>A request to the host, the program that owns the window, such as to open a web page.</summary>
public readonly record struct HostRequest(HostWish Wish, string Text = "");
