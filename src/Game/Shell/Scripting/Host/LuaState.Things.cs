using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using static DravGame.Lua;

namespace DravGame;

// Objects of the client that scripts hold. A script holds a handle, and the host keeps the object until the handle is collected.
// An object always has the same handle.
public sealed unsafe partial class LuaState
{
    /// <summary>Marks the userdata that are handles of the client's objects, since native libraries of the scripts have userdata of their own.</summary>
    const int Magic = 0x44726176;

    struct Handle
    {
        public int Magic, Number;
    }

    readonly List<object?> things = [null];
    readonly Stack<int> free = [];
    readonly Dictionary<object, int> numbers = new(new SameThing());

    /// <summary>References to the metatables of classes and of their objects.</summary>
    readonly Dictionary<Face, int> faces = [];

    void PutThing(object thing)
    {
        if (numbers.TryGetValue(thing, out int number))
        {
            lua_rawgeti(L, Registry, known);
            lua_rawgeti(L, -1, number);
            lua_remove(L, -2);
            if (lua_type(L, -1) != TNil) return;
            // The handle has been collected but its finaliser has not run yet: the object gets a new number.
            lua_settop(L, -2);
        }
        // Creating the handle may run finalisers, which free object numbers, so the number is taken afterwards.
        var handle = (Handle*)lua_newuserdata(L, (nuint)sizeof(Handle));
        number = Keep(thing);
        *handle = new Handle { Magic = Magic, Number = number };
        PutFace(new Face(thing as Type ?? thing.GetType(), thing is Type));
        lua_setmetatable(L, -2);
        lua_rawgeti(L, Registry, known);
        lua_pushvalue(L, -2);
        lua_rawseti(L, -2, number);
        lua_settop(L, -2);
    }

    int Keep(object thing)
    {
        if (!free.TryPop(out int number))
        {
            number = things.Count;
            things.Add(null);
        }
        things[number] = thing;
        // Values, such as vectors, get a new handle each time. Only equal large whole numbers share a handle, so that scripts can compare them.
        if (thing is not ValueType or long or ulong) numbers[thing] = number;
        return number;
    }

    void PutFace(Face face)
    {
        if (!faces.TryGetValue(face, out int reference))
        {
            lua_rawgeti(L, Registry, make);
            lua_pushnumber(L, LuaMembers.NumberOf(face));
            lua_pushboolean(L, face.HasItems ? 1 : 0);
            Run(2, 1);
            faces[face] = reference = luaL_ref(L, Registry);
        }
        lua_rawgeti(L, Registry, reference);
    }

    /// <summary>Returns the object of a handle; null when the value is no handle, <see cref="Gone"/> when the object was destroyed.</summary>
    internal object? GetThing(int i)
    {
        if (lua_type(L, i) != TUserdata || lua_objlen(L, i) != (nuint)sizeof(Handle)) return null;
        var handle = (Handle*)lua_touserdata(L, i);
        return handle->Magic == Magic ? things[handle->Number] ?? Gone : null;
    }

    /// <summary>Stands for an object that was destroyed and released.</summary>
    internal static readonly object Gone = new();

    /// <summary>
    /// Releases destroyed objects. A panel holds its buttons, these hold script functions as listeners, and those hold the panel: neither
    /// garbage collector can see that cycle, so it is broken here.
    /// </summary>
    void ForgetDestroyed()
    {
        for (int i = 1; i < things.Count; i++)
        {
            if (things[i] is not Destroyable { IsDestroyed: true } thing) continue;
            numbers.Remove(thing);
            things[i] = null;
        }
    }

    /// <summary>Finaliser of a script's handle to an object of the client: releases the object and its number.</summary>
    static int Forget(LuaState lua)
    {
        int number = ((Handle*)lua_touserdata(lua.L, 1))->Number;
        if (lua.things[number] is { } thing && lua.numbers.TryGetValue(thing, out int newest) && newest == number) lua.numbers.Remove(thing);
        lua.things[number] = null;
        lua.free.Push(number);
        return 0;
    }

    sealed class SameThing : IEqualityComparer<object>
    {
        bool IEqualityComparer<object>.Equals(object? one, object? other) => one == other || one is ValueType && one.Equals(other);
        int IEqualityComparer<object>.GetHashCode(object thing) => thing is ValueType ? thing.GetHashCode() : RuntimeHelpers.GetHashCode(thing);
    }
}
