using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using static DravGame.Lua;

namespace DravGame;

// Keeps track of the script functions that the client holds.
public sealed unsafe partial class LuaState
{
    /// <summary>Script functions by their address in Lua, which does not change while they are referenced.</summary>
    readonly Dictionary<nint, WeakReference<LuaFunction>> functions = [];

    /// <summary>Functions that the client no longer holds. Filled by the thread of the garbage collector, released on the main thread.</summary>
    readonly ConcurrentQueue<(int Reference, nint Address)> dropped = [];

    internal LuaFunction GetFunction(int i)
    {
        nint address = lua_topointer(L, i);
        if (functions.TryGetValue(address, out var kept) && kept.TryGetTarget(out LuaFunction? function)) return function;
        lua_pushvalue(L, i);
        function = new LuaFunction(this, luaL_ref(L, Registry), address);
        functions[address] = new WeakReference<LuaFunction>(function);
        return function;
    }

    internal void Drop(int reference, nint address) => dropped.Enqueue((reference, address));

    void FreeDropped()
    {
        while (dropped.TryDequeue(out var function))
        {
            luaL_unref(L, Registry, function.Reference);
            if (functions.TryGetValue(function.Address, out var kept) && !kept.TryGetTarget(out _)) functions.Remove(function.Address);
        }
    }

    internal void PutReference(int reference) => lua_rawgeti(L, Registry, reference);

    /// <summary>Pushes a script function onto the Lua stack; its arguments must follow. Returns false when the scripts have been closed.</summary>
    internal bool Begin(int function, out int top)
    {
        top = IsOpen ? lua_gettop(L) : 0;
        if (IsOpen) PutReference(function);
        return IsOpen;
    }

    internal void End(int top)
    {
        try
        {
            Run(lua_gettop(L) - top - 1, 0);
        }
        catch (ScriptError failure) when (EndsHere)
        {
            LogFailure(failure);
        }
    }

    internal R? End<R>(int top)
    {
        try
        {
            Run(lua_gettop(L) - top - 1, 1);
            return (R?)LuaMembers.Read(this, top + 1, typeof(R), "the client");
        }
        catch (ScriptError failure) when (EndsHere)
        {
            LogFailure(failure);
            return default;
        }
        finally
        {
            lua_settop(L, top);
        }
    }
}
