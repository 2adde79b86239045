using DravGame.Framework;
using Engine.Running;

namespace Kessbar;

/// <summary>Constants of the script framework, and some settings that scripts and the entrance screen change.</summary>
public static class AppConst
{
    public const bool UpdateMode = false, AutoWrapMode = true;
    public const bool UsePbc = true, UseLpeg = true, UsePbLua = true, UseCJson = true, UseSproto = false;
    public const int TimerInterval = 1, GameFrameRate = 30, TrainingLevel = 9;
    public const string LuaTempDir = "LuaTemp/", ExtName = ".bundle", AssetDir = "StreamingAssets", UIPerfabName = "Prefabs/UI/";
    public const string WebUrl = "http://localhost:6688/";

    static AppConst()
    {
        Reset();
        StaticState.OnReset(Reset);
    }

    public static bool ExampleMode { get; set; }
    public static bool LuaByteMode { get; set; }

    /// <summary>Whether scripts in bundles have priority over the script files of the content.</summary>
    public static bool LuaBundleMode { get; set; }

    public static string UserId { get; set; } = "";
    public static int SocketPort { get; set; }
    public static string SocketAddress { get; set; } = "";

    /// <summary>Address of the chosen game server, as host:port.</summary>
    public static string SocketIP { get; set; } = "";

    public static bool DebugMode => true;
    public static string AppName => Loop.BackEnd.Facts.Identifier;
    public static string AppPrefix => AppName + "_";
    public static string FrameworkRoot => Loop.BackEnd.Facts.DataFolder + "/Kessbar";

    /// <summary>Source folder of the script host, for its developers.</summary>
    public static string LuaBasePath => FrameworkRoot + "/Source/";

    public static string LuaWrapPath => LuaBasePath + "LuaWrap/";

    static void Reset() => (ExampleMode, LuaByteMode, LuaBundleMode, UserId, SocketPort, SocketAddress, SocketIP) = (false, false, true, "", 0, "", "Error!");
}
