using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using DravGame.Framework;
using Engine.Scripting;
using static DravGame.Lua;

namespace DravGame;

/// <summary>
/// Runs the scripts. An error in a script is logged with its file and line and ends only that call. Only for the main thread.
/// </summary>
public sealed unsafe partial class LuaState : IScriptHost
{
    /// <summary>Deepest nesting of calls between scripts and client. The Lua library fails at 200, and the stack overflows soon after.</summary>
    const int DeepestCalls = 150;

    const int MostArguments = 15, FullCollection = 2;

    /// <summary>Light userdata that a C# function returns to Lua as its first result when it has failed.</summary>
    const nint Mark = 1;

    /// <summary>Result of a call that shows that the script function does not exist.</summary>
    static readonly object NotThere = new();

    /// <summary>All open Lua states. C# functions in Lua hold the index of their state in this list.</summary>
    static readonly List<LuaState?> states = [];

    static string? lastFailure;

    /// <summary>Functions of the client that the script Prelude.lua receives, in the order of its parameters.</summary>
    static readonly int[] services =
        [.. new Member[] { FindMember, FindClass, ReadScript, GetLive, Forget, CountItems, Describe, AreSame }.Select(LuaMembers.Add)];

    /// <summary>References to module and function names as Lua strings, so that a call allocates none.</summary>
    readonly Dictionary<string, (int Module, int Function)> names = [];

    readonly Func<string, byte[]?> read;

    /// <summary>Native state of the running coroutine, which has its own stack; 0 before the start and after the end.</summary>
    nint L;

    int depth, number;
    bool isUnwinding;

    // References to the functions and the table that the script Prelude.lua returns.
    int trace, call, make, known, frame, lateFrame;

    static LuaState() => StaticState.OnReset(static () => lastFailure = null);

    /// <param name="read">Returns the text of a script by its path without extension; null when there is none.</param>
    public LuaState(Func<string, byte[]?> read) => this.read = read;

    public bool IsOpen => L != 0;

    /// <summary>Returns the last script error and clears it; null when there was none since the last call.</summary>
    internal static string? TakeFailure()
    {
        string? failure = lastFailure;
        lastFailure = null;
        return failure;
    }

    /// <exception cref="DllNotFoundException">The Lua library is not installed.</exception>
    public void Start()
    {
        L = luaL_newstate();
        if ((number = states.IndexOf(null)) < 0)
        {
            number = states.Count;
            states.Add(null);
        }
        states[number] = this;
        luaL_openlibs(L);
        Load("Prelude.lua", Prelude);
        lua_pushlightuserdata(L, Mark);
        foreach (int service in services) PutFunction(service);
        PutText(AppContext.BaseDirectory.Replace('\\', '/'));
        Run(services.Length + 2, 6);
        lateFrame = luaL_ref(L, Registry);
        frame = luaL_ref(L, Registry);
        known = luaL_ref(L, Registry);
        make = luaL_ref(L, Registry);
        call = luaL_ref(L, Registry);
        trace = luaL_ref(L, Registry);
    }

    /// <summary>Runs a script file and returns its results; null when the file is missing or has failed.</summary>
    public object?[]? Run(string file) => FromOutside(file, static (lua, file) =>
    {
        byte[] text = lua.read(file) ?? throw new ScriptError($"There is no script {file}");
        lua.Load(file + ".lua", text);
        lua.Run(0, AllResults);
    });

    public object?[]? Call(string name, object?[] args, bool reportMiss = true)
    {
        object?[]? results = FromOutside((name, args), static (lua, asked) => lua.CallNamed(asked.name, asked.args));
        if (results is not [var only] || only != NotThere) return results;
        if (reportMiss) MDebug.LogWarning($"There is no script function {name}");
        return null;
    }

    /// <summary>Runs the frame listeners of the scripts. Called twice per frame, the second time with <paramref name="isLate"/> true.</summary>
    public void Frame(bool isLate)
    {
        if (!IsOpen) return;
        FreeDropped();
        FromOutside(isLate, static (lua, isLate) =>
        {
            lua_rawgeti(lua.L, Registry, isLate ? lua.lateFrame : lua.frame);
            lua_pushnumber(lua.L, Clock.FrameTime);
            lua_pushnumber(lua.L, Clock.RealFrameTime);
            lua.Run(2, 0);
        });
    }

    public void Collect()
    {
        if (!IsOpen) return;
        ForgetDestroyed();
        lua_gc(L, FullCollection, 0);
    }

    /// <summary>Closes the scripts. Script functions that the client still holds do nothing from then on.</summary>
    public void Close()
    {
        if (!IsOpen) return;
        lua_close(L);
        L = 0;
        states[number] = null;
    }

    void CallNamed(string name, object?[] args)
    {
        if (args.Length > MostArguments) throw new ScriptError($"{name} is called with more than {MostArguments} arguments");
        if (!names.TryGetValue(name, out var parts)) names[name] = parts = KeepName(name);
        lua_rawgeti(L, Registry, call);
        lua_rawgeti(L, Registry, parts.Module);
        lua_rawgeti(L, Registry, parts.Function);
        foreach (object? argument in args) Put(argument);
        Run(args.Length + 2, AllResults);
    }

    (int, int) KeepName(string name)
    {
        string[] parts = name.Split('.', 2);
        Put(parts[0]);
        int module = luaL_ref(L, Registry);
        Put(parts.Length > 1 ? parts[1] : null);
        return (module, luaL_ref(L, Registry));
    }

    /// <summary>Calls scripts from the client and restores the stack afterwards. Returns null after an error, which has been logged.</summary>
    object?[]? FromOutside<T>(T about, Action<LuaState, T> act)
    {
        if (!IsOpen) return null;
        int top = lua_gettop(L);
        try
        {
            act(this, about);
            return Results(top);
        }
        catch (ScriptError failure) when (EndsHere)
        {
            LogFailure(failure);
            return null;
        }
        finally
        {
            lua_settop(L, top);
        }
    }

    static void LogFailure(ScriptError failure)
    {
        MDebug.LogError(failure.Message);
        lastFailure = failure.Message;
    }

    /// <summary>
    /// True when this call catches and logs a script error. After an endless recursion only the outermost call does: if each call caught the error, its caller
    /// could go on and start the recursion again.
    /// </summary>
    bool EndsHere
    {
        get
        {
            if (depth == 0) isUnwinding = false;
            return !isUnwinding;
        }
    }

    object?[] Results(int top)
    {
        int count = lua_gettop(L) - top;
        if (count == 0) return [];
        var results = new object?[count];
        for (int i = 0; i < count; i++) results[i] = Get(top + 1 + i);
        return results;
    }

    /// <summary>Compiles a script and pushes it as a function. Compiled scripts are refused, since a damaged one could crash the process.</summary>
    void Load(string name, ReadOnlySpan<byte> text)
    {
        if (text is [27, ..]) throw new ScriptError($"{name} is not a text");
        if (text is [0xEF, 0xBB, 0xBF, ..]) text = text[3..];
        fixed (byte* start = text, title = System.Text.Encoding.UTF8.GetBytes($"@{name}\0"))
            if (luaL_loadbuffer(L, start, (nuint)text.Length, title) == 0) return;
        string why = GetText(-1)!;
        lua_settop(L, -2);
        throw new ScriptError(why, hasPlace: true);
    }

    /// <summary>Calls the function that lies below its arguments on the stack. Function and arguments are removed in any case.</summary>
    void Run(int args, int results)
    {
        int place = lua_gettop(L) - args;
        if (depth == DeepestCalls)
        {
            lua_settop(L, place - 1);
            isUnwinding = true;
            throw new ScriptError("endless recursion between scripts and client");
        }
        lua_rawgeti(L, Registry, trace);
        lua_insert(L, place);
        depth++;
        // The error handler, which adds the stack trace, comes from Prelude.lua and is missing while that script itself runs.
        int status = lua_pcall(L, args, results, trace == 0 ? 0 : place);
        depth--;
        lua_remove(L, place);
        if (status == 0) return;
        string why = lua_type(L, -1) is TString or TNumber ? GetText(-1)! : $"an error that is {KindOf(-1)}";
        lua_settop(L, place - 1);
        throw new ScriptError(why, hasPlace: true);
    }

    /// <summary>
    /// Entry point for all calls from scripts; the upvalues hold the number of the called member and of the state. Exceptions must not
    /// cross native code, so an error is returned as a result, and Prelude.lua raises it.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Enter(nint L)
    {
        LuaState lua = states[(int)lua_tonumber(L, UpValue(2))]!;
        nint outer = lua.L;
        lua.L = L;
        try
        {
            return LuaMembers.At((int)lua_tonumber(L, UpValue(1)))(lua);
        }
        catch (Exception failure)
        {
            return lua.Report(failure);
        }
        finally
        {
            lua.L = outer;
        }
    }

    int Report(Exception failure)
    {
        while (failure is TargetInvocationException or TypeInitializationException && failure.InnerException is { } inner) failure = inner;
        lua_settop(L, 0);
        lua_pushlightuserdata(L, Mark);
        Put(failure is ScriptError ? failure.Message : $"{failure.GetType().Name}: {failure.Message}");
        // Second argument for error() in Prelude.lua: 2 puts the script's file and line before the message, 0 does not, for a message that has them already.
        lua_pushnumber(L, failure is ScriptError { HasPlace: true } ? 0 : 2);
        return 3;
    }

    /// <summary>Returns to Prelude.lua the kind of a member, and its function or value.</summary>
    static int FindMember(LuaState lua)
    {
        LuaMembers.Found found = LuaMembers.Find((int)lua.GetNumber(1), lua.GetText(2) ?? "", lua.GetFlag(3));
        lua.PutText(found.Kind);
        if (found.Kind == LuaMembers.Value) lua.Put(found.Constant);
        else lua.PutFunction(found.Number);
        return 2;
    }

    static int FindClass(LuaState lua)
    {
        lua.Put(lua.TypeOf(1) == TString ? LuaMembers.FindClass(lua.GetText(1)!) : null);
        return 1;
    }

    static int ReadScript(LuaState lua)
    {
        lua.Put(lua.read(lua.GetText(1)!));
        return 1;
    }

    void PutFunction(int member)
    {
        lua_pushnumber(L, member);
        lua_pushnumber(L, number);
        lua_pushcclosure(L, &Enter, 2);
    }

    static readonly byte[] Prelude = ReadPrelude();

    static byte[] ReadPrelude()
    {
        using Stream stream = typeof(LuaState).Assembly.GetManifestResourceStream("Prelude.lua")!;
        var all = new MemoryStream();
        stream.CopyTo(all);
        return all.ToArray();
    }
}

/// <summary>An error in a script, or a request of a script that the client cannot fulfil.</summary>
public sealed class ScriptError(string message, bool hasPlace = false) : Exception(message)
{
    /// <summary>True when the error message already begins with the script's file and line.</summary>
    public bool HasPlace => hasPlace;
}
