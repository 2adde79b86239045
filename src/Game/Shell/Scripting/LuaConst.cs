using Engine.Running;
using Kessbar;

namespace DravGame;

/// <summary>Folders of the scripts, and whether scripts may use network sockets. Only for tools of script developers.</summary>
public static class LuaConst
{
    public const string osDir = "Android";
    public const bool openLuaSocket = true;

    public static string luaDir => AppConst.FrameworkRoot + "/Lua";
    public static string luaResDir => $"{Loop.BackEnd.Facts.SavedFolder}/{osDir}/Lua";
}
