using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Engine.Content;

namespace DravGame;

/// <summary>A function of the client for scripts: reads its arguments from the stack, pushes its results and returns their number.</summary>
delegate int Member(LuaState lua);

/// <summary>A type as scripts use it: either the class with its static members, or the objects of the class.</summary>
readonly record struct Face(Type Type, bool IsClass)
{
    /// <summary>True for objects whose items scripts can access by number.</summary>
    public bool HasItems => !IsClass && (typeof(IList).IsAssignableFrom(Type) || Type.GetDefaultMembers().Length > 0);
}

/// <summary>
/// Gives scripts access to all public members of all public classes, by name. A member is looked up when a script first uses it.
/// </summary>
static class LuaMembers
{
    const BindingFlags Any = BindingFlags.Public | BindingFlags.FlattenHierarchy;

    // Kinds of members, as the script Prelude.lua distinguishes them. Values are constants, which that script caches.
    public const string Value = "value", Call = "call", Get = "get", Set = "set";

    public sealed record Found(string Kind, int Number, object? Constant = null);

    static readonly List<Member> members = [];
    static readonly List<Face> faces = [];
    static readonly Dictionary<Face, int> numbers = [];
    static readonly Dictionary<(int Face, string Name, bool IsSet), Found> found = [];
    static readonly Lazy<Dictionary<string, Type>> classes = new(NameClasses);

    public static Member At(int number) => members[number];

    public static int Add(Member member)
    {
        members.Add(member);
        return members.Count - 1;
    }

    public static int NumberOf(Face face)
    {
        if (numbers.TryGetValue(face, out int number)) return number;
        faces.Add(face);
        return numbers[face] = faces.Count - 1;
    }

    public static Type? FindClass(string name) => classes.Value.GetValueOrDefault(name);

    public static Found Find(int face, string name, bool isSet)
    {
        if (found.TryGetValue((face, name, isSet), out Found? known)) return known;
        return found[(face, name, isSet)] = (isSet ? Setter(faces[face], name) : Getter(faces[face], name))
            ?? throw new ScriptError($"{faces[face].Type.Name} has no {name}{(isSet ? " that can be set" : "")}");
    }

    /// <summary>Finds all public classes by name. Of two with the same name, the one in the game's main namespace wins.</summary>
    static Dictionary<string, Type> NameClasses()
    {
        var named = new Dictionary<string, Type>();
        var all = typeof(LuaMembers).Assembly.GetExportedTypes().Concat(typeof(Store).Assembly.GetExportedTypes());
        foreach (Type type in all.OrderBy(type => type.Namespace != nameof(DravGame)))
            if (!type.IsNested) named.TryAdd(type.Name, type);
        return named;
    }

    static Found? Getter(Face face, string name)
    {
        if (name == "New" && face.IsClass) return CallOf(face.Type.Name, face.Type.GetConstructors());
        // IntToEnum returns its argument as it is, since enumeration values are numbers in scripts.
        if (name == "IntToEnum" && face is { IsClass: true, Type.IsEnum: true }) return new Found(Call, Add(static lua => Give(lua, (int)lua.GetNumber(1))));
        MemberInfo[] named = face.Type.GetMember(name, Any | (face.IsClass ? BindingFlags.Static : BindingFlags.Instance));
        switch (named.FirstOrDefault())
        {
            case FieldInfo { IsLiteral: true } constant: return new Found(Value, 0, constant.GetValue(null));
            case FieldInfo field: return new Found(Get, Add(lua => Give(lua, field.GetValue(face.IsClass ? null : Self(lua, name)))));
            case PropertyInfo { GetMethod.IsPublic: true } property: return new Found(Get, Add(GetterOf(property, face.IsClass)));
            case Type inner: return new Found(Value, 0, inner);
        }
        if (typeof(IList).IsAssignableFrom(face.Type) && !face.IsClass)
        {
            if (name == "get_Item") return new Found(Call, Add(static lua => Give(lua, ((IList)Self(lua, "get_Item"))[(int)lua.GetNumber(2)])));
            if (name == "set_Item") return new Found(Call, Add(SetItem));
        }
        return CallOf(name, [.. named.OfType<MethodInfo>().Where(method => !method.IsGenericMethodDefinition)]);
    }

    static Found? Setter(Face face, string name)
    {
        switch (face.Type.GetMember(name, Any | (face.IsClass ? BindingFlags.Static : BindingFlags.Instance)).FirstOrDefault())
        {
            case FieldInfo { IsInitOnly: false, IsLiteral: false } field:
                return new Found(Set, Add(lua =>
                {
                    field.SetValue(face.IsClass ? null : Self(lua, name), Read(lua, 2, field.FieldType, name));
                    return 0;
                }));
            case PropertyInfo { SetMethod.IsPublic: true } property:
                var set = MethodInvoker.Create(property.SetMethod);
                return new Found(Set, Add(lua =>
                {
                    set.Invoke(face.IsClass ? null : Self(lua, name), Read(lua, 2, property.PropertyType, name));
                    return 0;
                }));
            default: return null;
        }
    }

    static Member GetterOf(PropertyInfo property, bool isClass)
    {
        var get = MethodInvoker.Create(property.GetMethod!);
        if (isClass) return lua => Give(lua, get.Invoke(null));
        return lua => Give(lua, get.Invoke(Self(lua, property.Name)));
    }

    static Found? CallOf(string name, MethodBase[] methods) => methods.Length == 0 ? null : new Found(Call, Add(new LuaMethod(name, methods).Call));

    static int SetItem(LuaState lua)
    {
        var list = (IList)Self(lua, "set_Item");
        Type item = list.GetType().GetElementType() ?? list.GetType().GetGenericArguments().FirstOrDefault(typeof(object));
        list[(int)lua.GetNumber(2)] = Read(lua, 3, item, "an item");
        return 0;
    }

    static int Give(LuaState lua, object? value)
    {
        lua.Put(value);
        return 1;
    }

    /// <summary>Returns the object on which a member is called. Throws when it is missing or destroyed.</summary>
    public static object Self(LuaState lua, string name) => lua.GetThing(1) switch
    {
        null => throw new ScriptError($"{name} is called on an object: write a colon before it"),
        var thing when thing == LuaState.Gone || thing is Destroyable { IsDestroyed: true } => throw new ScriptError($"{name} was used on a destroyed object"),
        var thing => thing,
    };

    public static object? Read(LuaState lua, int i, Type type, string name)
    {
        try
        {
            return LuaReaders.For(type)(lua, i);
        }
        catch (InvalidCastException)
        {
            throw new ScriptError($"{name} takes {Described(type)}, not {lua.KindOf(i)}");
        }
    }

    public static string Described(Type type) =>
        type == typeof(string) ? "a string" : type == typeof(bool) ? "a boolean" : type.IsPrimitive || type.IsEnum || type == typeof(VFixedPoint) ? "a number"
        : type.IsSubclassOf(typeof(Delegate)) ? "a function" : $"a {type.Name}";
}
