using System;
using System.Collections;
using System.Text;
using static DravGame.Lua;

namespace DravGame;

// Conversion of values between the client and scripts.
public sealed unsafe partial class LuaState
{
    /// <summary>Greatest whole number up to which a Lua number, a double, is exact. Larger ones are passed as objects.</summary>
    const long Exact = 1L << 53;

    const int LightUserdata = 2, ShortText = 256;

    /// <summary>Pushes a value onto the Lua stack, without boxing the most frequent value types.</summary>
    internal void Put<T>(T value)
    {
        if (typeof(T) == typeof(int)) lua_pushnumber(L, (int)(object)value!);
        else if (typeof(T) == typeof(float)) lua_pushnumber(L, (float)(object)value!);
        else if (typeof(T) == typeof(bool)) lua_pushboolean(L, (bool)(object)value! ? 1 : 0);
        else Put((object?)value);
    }

    internal void Put(object? value)
    {
        switch (value)
        {
            case null or Destroyable { IsDestroyed: true }: lua_pushnil(L); break;
            case string text: PutText(text); break;
            case int number: lua_pushnumber(L, number); break;
            case bool flag: lua_pushboolean(L, flag ? 1 : 0); break;
            case float number: lua_pushnumber(L, number); break;
            case Enum number: lua_pushnumber(L, Convert.ToDouble(number)); break;
            case VFixedPoint number: lua_pushnumber(L, number.ToFloat); break;
            case long number when Math.Abs(number) <= Exact: lua_pushnumber(L, number); break;
            case ulong number and <= Exact: lua_pushnumber(L, number); break;
            case double or byte or sbyte or short or ushort or uint: lua_pushnumber(L, Convert.ToDouble(value)); break;
            case char letter: PutText(letter.ToString()); break;
            case byte[] bytes: PutBytes(bytes); break;
            case Delegate { Target: LuaFunction function }: function.Put(); break;
            case LuaFunction function: function.Put(); break;
            default: PutThing(value); break;
        }
    }

    void PutText(string text)
    {
        Span<byte> bytes = text.Length <= ShortText ? stackalloc byte[text.Length * 3] : new byte[Encoding.UTF8.GetByteCount(text)];
        PutBytes(bytes[..Encoding.UTF8.GetBytes(text, bytes)]);
    }

    void PutBytes(ReadOnlySpan<byte> bytes)
    {
        fixed (byte* start = bytes) lua_pushlstring(L, start, (nuint)bytes.Length);
    }

    /// <summary>Number of arguments that a script has passed to the called function of the client.</summary>
    internal int Count => lua_gettop(L);

    internal int TypeOf(int i) => lua_type(L, i);

    /// <summary>Returns the value at a stack index. Whole numbers in the range of <see cref="int"/> are returned as such.</summary>
    internal object? Get(int i)
    {
        switch (lua_type(L, i))
        {
            case TBoolean: return lua_toboolean(L, i) != 0;
            case TNumber:
                double number = lua_tonumber(L, i);
                return (int)number == number ? (object)(int)number : number;
            case TString: return GetText(i);
            case TFunction: return GetFunction(i);
            case TUserdata: return GetThing(i) is { } thing && thing != Gone ? thing : null;
            case LightUserdata: return lua_touserdata(L, i) == Mark ? NotThere : null;
            case TTable: throw new ScriptError("a table can only be given where the client expects a list");
            default: return null;
        }
    }

    internal double GetNumber(int i) => lua_type(L, i) == TNumber ? lua_tonumber(L, i)
        : GetThing(i) is long or ulong ? Convert.ToDouble(GetThing(i)) : throw new InvalidCastException();

    internal bool GetFlag(int i) => lua_toboolean(L, i) != 0;

    internal string? GetText(int i) => GetBytes(i, out var bytes) ? Encoding.UTF8.GetString(bytes) : null;

    internal byte[]? GetBytes(int i) => GetBytes(i, out var bytes) ? bytes.ToArray() : null;

    bool GetBytes(int i, out ReadOnlySpan<byte> bytes)
    {
        bytes = default;
        if (lua_type(L, i) == TNil) return false;
        if (lua_type(L, i) is not (TString or TNumber)) throw new InvalidCastException();
        byte* start = lua_tolstring(L, i, out nuint length);
        bytes = new ReadOnlySpan<byte>(start, (int)length);
        return true;
    }

    /// <summary>Converts a table with the keys 1, 2, 3… to an array.</summary>
    internal Array GetList(int i, Type element)
    {
        var items = Array.CreateInstance(element, (int)lua_objlen(L, i));
        Reader read = LuaReaders.For(element);
        for (int item = 0; item < items.Length; item++)
        {
            lua_rawgeti(L, i, item + 1);
            items.SetValue(read(this, lua_gettop(L)), item);
            lua_settop(L, -2);
        }
        return items;
    }

    /// <summary>Describes the type of a value in error messages.</summary>
    internal string KindOf(int i) => lua_type(L, i) switch
    {
        TNone or TNil => "nothing",
        TBoolean => "a boolean",
        TNumber => "a number",
        TString => "a string",
        TTable => "a table",
        TFunction => "a function",
        _ => GetThing(i) switch
        {
            null => "something of a library",
            Type type => $"the class {type.Name}",
            var thing when thing == Gone => "something destroyed",
            var thing => $"a {thing.GetType().Name}",
        },
    };

    /// <summary>Implements Lua's length operator for the client's lists.</summary>
    static int CountItems(LuaState lua)
    {
        lua.Put(lua.GetThing(1) is ICollection items ? items.Count : throw new ScriptError($"{lua.KindOf(1)} has no length"));
        return 1;
    }

    static int Describe(LuaState lua)
    {
        object? thing = lua.GetThing(1);
        lua.Put(thing is Destroyable { IsDestroyed: false } named
            ? $"{thing.GetType().Name} {named.Name}" : thing is Type type ? type.Name : thing?.ToString());
        return 1;
    }

    /// <summary>
    /// Implements Lua's equality operator for the client's objects. Value types have several handles for equal values, so values are compared.
    /// </summary>
    static int AreSame(LuaState lua)
    {
        lua.Put(Equals(lua.GetThing(1), lua.GetThing(2)));
        return 1;
    }

    static int GetLive(LuaState lua)
    {
        lua.Put(lua.Get(1));
        return 1;
    }
}
