using Engine.Running;
using Kessbar;

namespace DravGame;

/// <summary>For those who work on scripts: where these lie, and whether the scripts may open lines of their own.</summary>
public static class LuaConst
{
    public const string osDir = "Android";
    public const bool openLuaSocket = true;

    public static string luaDir => AppConst.FrameworkRoot + "/Lua";
    public static string luaResDir => $"{Loop.BackEnd.Facts.SavedFolder}/{osDir}/Lua";
}
