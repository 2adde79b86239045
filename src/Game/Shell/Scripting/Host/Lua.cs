using System;
using System.Runtime.InteropServices;

namespace DravGame;

/// <summary>
/// The functions of the Lua library that the host uses. Except <see cref="lua_pcall"/>, C# must not call one that can raise a Lua error:
/// raised below a C# function, the error would end the process.
/// </summary>
static unsafe class Lua
{
    public const int Registry = -10000, Globals = -10002, AllResults = -1;
    public const int TNone = -1, TNil = 0, TBoolean = 1, TNumber = 3, TString = 4, TTable = 5, TFunction = 6, TUserdata = 7;

    /// <summary>Name of the Lua library in the import declarations. The real file differs between systems and is found at run time.</summary>
    const string Library = "lua5.1";

    const int NowAndForAll = 0x102;

    static Lua() => NativeLibrary.SetDllImportResolver(typeof(Lua).Assembly, static (name, _, _) => name == Library ? Find() : 0);

    /// <summary>Returns the stack index of an upvalue of the running function; <paramref name="number"/> counts from 1.</summary>
    public static int UpValue(int number) => Globals - number;

    // Functions that neither allocate nor call back skip the transition to native code. The others may run a finaliser, which is C#.
    [DllImport(Library), SuppressGCTransition] public static extern int lua_gettop(nint L);
    [DllImport(Library), SuppressGCTransition] public static extern void lua_settop(nint L, int top);
    [DllImport(Library), SuppressGCTransition] public static extern void lua_remove(nint L, int i);
    [DllImport(Library), SuppressGCTransition] public static extern void lua_insert(nint L, int i);
    [DllImport(Library), SuppressGCTransition] public static extern void lua_pushvalue(nint L, int i);
    [DllImport(Library), SuppressGCTransition] public static extern int lua_type(nint L, int i);
    [DllImport(Library), SuppressGCTransition] public static extern double lua_tonumber(nint L, int i);
    [DllImport(Library), SuppressGCTransition] public static extern int lua_toboolean(nint L, int i);
    [DllImport(Library), SuppressGCTransition] public static extern nint lua_touserdata(nint L, int i);
    [DllImport(Library), SuppressGCTransition] public static extern nint lua_topointer(nint L, int i);
    [DllImport(Library), SuppressGCTransition] public static extern nuint lua_objlen(nint L, int i);
    [DllImport(Library), SuppressGCTransition] public static extern void lua_pushnil(nint L);
    [DllImport(Library), SuppressGCTransition] public static extern void lua_pushnumber(nint L, double value);
    [DllImport(Library), SuppressGCTransition] public static extern void lua_pushboolean(nint L, int value);
    [DllImport(Library), SuppressGCTransition] public static extern void lua_pushlightuserdata(nint L, nint value);
    [DllImport(Library), SuppressGCTransition] public static extern void lua_rawgeti(nint L, int table, int key);
    [DllImport(Library), SuppressGCTransition] public static extern int lua_setmetatable(nint L, int i);

    [DllImport(Library)] public static extern nint luaL_newstate();
    [DllImport(Library)] public static extern void luaL_openlibs(nint L);
    [DllImport(Library)] public static extern void lua_close(nint L);
    [DllImport(Library)] public static extern int luaL_loadbuffer(nint L, byte* text, nuint length, byte* name);
    [DllImport(Library)] public static extern int lua_pcall(nint L, int args, int results, int handler);
    [DllImport(Library)] public static extern byte* lua_tolstring(nint L, int i, out nuint length);
    [DllImport(Library)] public static extern void lua_pushlstring(nint L, byte* text, nuint length);
    [DllImport(Library)] public static extern void lua_pushcclosure(nint L, delegate* unmanaged[Cdecl]<nint, int> function, int values);
    [DllImport(Library)] public static extern nint lua_newuserdata(nint L, nuint size);
    [DllImport(Library)] public static extern void lua_rawseti(nint L, int table, int key);
    [DllImport(Library)] public static extern int luaL_ref(nint L, int table);
    [DllImport(Library)] public static extern void luaL_unref(nint L, int table, int reference);
    [DllImport(Library)] public static extern int lua_gc(nint L, int what, int data);

    [DllImport("libc")] static extern nint dlopen([MarshalAs(UnmanagedType.LPUTF8Str)] string name, int how);

    /// <summary>Returns the handle of the Lua library; 0 when there is none, and the first call then throws <see cref="DllNotFoundException"/>.</summary>
    static nint Find()
    {
        if (OperatingSystem.IsLinux())
        {
            // The Lua library is opened with global symbols, since the native libraries of the scripts use its functions.
            foreach (string name in new[] { "libluajit-5.1.so.2", "liblua5.1.so.0", AppContext.BaseDirectory + "libluajit-5.1.so.2" })
                if (dlopen(name, NowAndForAll) is var opened and not 0) return opened;
            return 0;
        }
        foreach (string name in new[] { "lua51", "luajit-5.1", "libluajit-5.1.2.dylib", "libluajit-5.1.dylib" })
            if (NativeLibrary.TryLoad(name, typeof(Lua).Assembly, null, out nint found)) return found;
        return 0;
    }
}
