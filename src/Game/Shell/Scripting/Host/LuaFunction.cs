using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace DravGame;

/// <summary>
/// A script function that the client can call. An error in it is logged and ends only that call. After the scripts have been closed the
/// function does nothing.
/// </summary>
public sealed class LuaFunction
{
    static readonly Dictionary<Type, MethodInfo> forms = [];

    readonly LuaState lua;
    readonly int reference;
    readonly nint address;

    internal LuaFunction(LuaState lua, int reference, nint address) => (this.lua, this.reference, this.address) = (lua, reference, address);

    ~LuaFunction() => lua.Drop(reference, address);

    /// <summary>Returns the function as a delegate. Delegates of one function are equal, so a handler can be removed again.</summary>
    internal Delegate As(Type type)
    {
        if (!forms.TryGetValue(type, out MethodInfo? form)) forms[type] = form = FormOf(type);
        return form.CreateDelegate(type, this);
    }

    internal void Put() => lua.PutReference(reference);

    // Act() calls the script function without a result, Ask() with one. Each has an overload for every number of arguments; As() binds delegates to them.
    public void Act()
    {
        if (lua.Begin(reference, out int top)) lua.End(top);
    }

    public void Act<A>(A a)
    {
        if (!lua.Begin(reference, out int top)) return;
        lua.Put(a);
        lua.End(top);
    }

    public void Act<A, B>(A a, B b)
    {
        if (!lua.Begin(reference, out int top)) return;
        lua.Put(a);
        lua.Put(b);
        lua.End(top);
    }

    public void Act<A, B, C>(A a, B b, C c)
    {
        if (!lua.Begin(reference, out int top)) return;
        lua.Put(a);
        lua.Put(b);
        lua.Put(c);
        lua.End(top);
    }

    public R? Ask<R>() => lua.Begin(reference, out int top) ? lua.End<R>(top) : default;

    public R? Ask<A, R>(A a)
    {
        if (!lua.Begin(reference, out int top)) return default;
        lua.Put(a);
        return lua.End<R>(top);
    }

    public R? Ask<A, B, R>(A a, B b)
    {
        if (!lua.Begin(reference, out int top)) return default;
        lua.Put(a);
        lua.Put(b);
        return lua.End<R>(top);
    }

    static MethodInfo FormOf(Type type)
    {
        MethodInfo asked = type.GetMethod("Invoke")!;
        bool asks = asked.ReturnType != typeof(void);
        List<Type> parts = [.. asked.GetParameters().Select(parameter => parameter.ParameterType)];
        if (asks) parts.Add(asked.ReturnType);
        MethodInfo form = typeof(LuaFunction).GetMethods()
            .FirstOrDefault(method => method.Name == (asks ? nameof(Ask) : nameof(Act)) && method.GetGenericArguments().Length == parts.Count)
            ?? throw new ScriptError($"no function can stand for a {type.Name}");
        return parts.Count > 0 ? form.MakeGenericMethod([.. parts]) : form;
    }
}
