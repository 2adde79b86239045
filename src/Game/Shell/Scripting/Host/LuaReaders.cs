using System;
using System.Collections.Generic;
using static DravGame.Lua;

namespace DravGame;

/// <summary>Converts the value at a stack index to the type that the client expects, or throws <see cref="InvalidCastException"/>.</summary>
delegate object? Reader(LuaState lua, int i);

static class LuaReaders
{
    // Costs of converting a script value to a parameter type. The overload with the smallest sum is called.
    const int Perfect = 0, Near = 1, Far = 3, Farthest = 5;

    /// <summary>Cost of a required argument that the script leaves out. It is so high that an overload without that parameter wins.</summary>
    const int Missing = 50;

    public const int Impossible = 1000;

    static readonly Dictionary<Type, Reader> readers = [];

    public static Reader For(Type type)
    {
        if (!readers.TryGetValue(type, out Reader? reader)) readers[type] = reader = Make(type);
        return reader;
    }

    public static int Fit(LuaState lua, int i, Type type) => lua.TypeOf(i) switch
    {
        TNone or TNil when type.IsValueType && Nullable.GetUnderlyingType(type) is null => Impossible,
        TNone => Missing,
        _ when type == typeof(object) => Farthest,
        TNil => Near,
        TBoolean => type == typeof(bool) ? Perfect : Impossible,
        TNumber => FitNumber(lua.GetNumber(i), type),
        TString => type == typeof(string) ? Perfect : type == typeof(byte[]) ? Near : type == typeof(char) ? Far : Impossible,
        TTable => ElementOf(type) is null ? Impossible : Perfect,
        TFunction => type.IsSubclassOf(typeof(Delegate)) || type == typeof(LuaFunction) ? Perfect : Impossible,
        _ => lua.GetThing(i) is { } thing && type.IsInstanceOfType(thing) ? thing.GetType() == type ? Perfect : Near : Impossible,
    };

    static int FitNumber(double number, Type type)
    {
        bool isWhole = Math.Floor(number) == number;
        if (type.IsEnum) return isWhole ? Far : Impossible;
        if (type == typeof(VFixedPoint)) return Far;
        return Type.GetTypeCode(Nullable.GetUnderlyingType(type) ?? type) switch
        {
            TypeCode.Int32 => isWhole ? Perfect : Farthest,
            TypeCode.Single or TypeCode.Double => isWhole ? Near + 1 : Perfect,
            TypeCode.Int64 => isWhole ? Near : Farthest,
            TypeCode.Byte or TypeCode.SByte or TypeCode.Int16 or TypeCode.UInt16 or TypeCode.UInt32 or TypeCode.UInt64 => isWhole ? Far : Farthest,
            TypeCode.String => Farthest + 1,
            _ => Impossible,
        };
    }

    static Reader Make(Type type)
    {
        if (Nullable.GetUnderlyingType(type) is { } value)
        {
            Reader read = For(value);
            return (lua, i) => lua.TypeOf(i) <= TNil ? null : read(lua, i);
        }
        if (type.IsEnum) return (lua, i) => Enum.ToObject(type, (long)lua.GetNumber(i));
        if (type.IsSubclassOf(typeof(Delegate))) return (lua, i) => lua.TypeOf(i) == TFunction ? lua.GetFunction(i).As(type) : Thing(lua, i, type);
        if (ElementOf(type) is { } element && type != typeof(byte[]))
            return (lua, i) => lua.TypeOf(i) == TTable ? List(lua.GetList(i, element), type) : Thing(lua, i, type);
        if (type == typeof(object)) return static (lua, i) => lua.Get(i);
        if (type == typeof(byte[])) return static (lua, i) => lua.GetBytes(i);
        if (type == typeof(LuaFunction))
            return static (lua, i) => lua.TypeOf(i) == TFunction ? lua.GetFunction(i) : lua.TypeOf(i) <= TNil ? null : throw new InvalidCastException();
        if (type == typeof(VFixedPoint)) return static (lua, i) => VFixedPoint.Create((float)lua.GetNumber(i));
        return Type.GetTypeCode(type) switch
        {
            TypeCode.Boolean => static (lua, i) => lua.GetFlag(i),
            TypeCode.Int32 => static (lua, i) => (int)lua.GetNumber(i),
            TypeCode.Single => static (lua, i) => (float)lua.GetNumber(i),
            TypeCode.Double => static (lua, i) => lua.GetNumber(i),
            TypeCode.Int64 => static (lua, i) => lua.GetThing(i) as long? ?? (long)lua.GetNumber(i),
            TypeCode.UInt64 => static (lua, i) => lua.GetThing(i) as ulong? ?? (ulong)lua.GetNumber(i),
            TypeCode.Byte => static (lua, i) => (byte)lua.GetNumber(i),
            TypeCode.SByte => static (lua, i) => (sbyte)lua.GetNumber(i),
            TypeCode.Int16 => static (lua, i) => (short)lua.GetNumber(i),
            TypeCode.UInt16 => static (lua, i) => (ushort)lua.GetNumber(i),
            TypeCode.UInt32 => static (lua, i) => (uint)lua.GetNumber(i),
            TypeCode.Char => static (lua, i) => lua.GetText(i) is [var letter] ? letter : throw new InvalidCastException(),
            TypeCode.String => static (lua, i) => lua.TypeOf(i) <= TNil ? null : lua.GetText(i),
            _ => (lua, i) => Thing(lua, i, type),
        };
    }

    static object? Thing(LuaState lua, int i, Type type)
    {
        if (lua.TypeOf(i) <= TNil && !type.IsValueType) return null;
        return lua.GetThing(i) is { } thing && type.IsInstanceOfType(thing) ? thing : throw new InvalidCastException();
    }

    /// <summary>Returns the element type of a list that can be filled from a table; null for all other types.</summary>
    static Type? ElementOf(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.IsAssignableFrom(typeof(List<>).MakeGenericType(type.GetGenericArguments()[0])) ? type.GetGenericArguments()[0]
        : null;

    static object List(Array items, Type type) =>
        type.IsInstanceOfType(items) ? items : Activator.CreateInstance(typeof(List<>).MakeGenericType(items.GetType().GetElementType()!), items)!;
}
