using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using static DravGame.Lua;

namespace DravGame;

// Objects of the client in the scripts' hands. A script holds a handle, the host holds the object for it until the handle is
// collected; the same object has the same handle all the time.
public sealed unsafe partial class LuaState
{
    /// <summary>What marks a handle as ours: libraries of the scripts have handles of their own.</summary>
    const int Magic = 0x44726176;

    struct Handle
    {
        public int Magic, Number;
    }

    readonly List<object?> things = [null];
    readonly Stack<int> free = [];
    readonly Dictionary<object, int> numbers = new(new SameThing());

    /// <summary>The metatables of classes and of their objects.</summary>
    readonly Dictionary<Face, int> faces = [];

    void PutThing(object thing)
    {
        if (numbers.TryGetValue(thing, out int number))
        {
            lua_rawgeti(L, Registry, known);
            lua_rawgeti(L, -1, number);
            lua_remove(L, -2);
            if (lua_type(L, -1) != TNil) return;
            // Collected, though not yet told so: it gets a new number.
            lua_settop(L, -2);
        }
        // This may collect, and so free numbers: only then one is taken.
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
        // Values have no identity but large whole numbers, which are to be equal.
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

    /// <summary>The object behind the handle, or null if there is no handle of ours.</summary>
    internal object? GetThing(int i)
    {
        if (lua_type(L, i) != TUserdata || lua_objlen(L, i) != (nuint)sizeof(Handle)) return null;
        var handle = (Handle*)lua_touserdata(L, i);
        return handle->Magic == Magic ? things[handle->Number] ?? Gone : null;
    }

    /// <summary>Stands for what was destroyed and has been let go of.</summary>
    internal static readonly object Gone = new();

    /// <summary>
    /// A panel holds its buttons, they hold their listeners, these the script's functions and those the panel: neither
    /// collector sees that ring. It is cut here.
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

    /// <summary>A handle has been collected.</summary>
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
