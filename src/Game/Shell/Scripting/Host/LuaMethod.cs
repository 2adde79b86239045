using System;
using System.Linq;
using System.Reflection;

namespace DravGame;

/// <summary>A method with all its overloads, or the constructors of a class, callable from scripts.</summary>
sealed class LuaMethod
{
    readonly string name;
    readonly Overload[] overloads;

    public LuaMethod(string name, MethodBase[] methods)
    {
        this.name = name;
        overloads = [.. methods.Select(method => new Overload(name, method))];
    }

    public int Call(LuaState lua) => (overloads.Length == 1 ? overloads[0] : Best(lua)).Call(lua);

    Overload Best(LuaState lua)
    {
        Overload? best = null;
        int least = LuaReaders.Impossible;
        foreach (Overload overload in overloads)
        {
            int fit = overload.Fit(lua);
            if (fit >= least) continue;
            least = fit;
            best = overload;
        }
        return best ?? throw new ScriptError($"{name} cannot be called with {string.Join(", ", Enumerable.Range(1, lua.Count).Select(lua.KindOf))}");
    }

    sealed class Overload
    {
        /// <summary>Greatest number of arguments that are passed to a method without allocating an array.</summary>
        const int Few = 4;

        readonly string name;
        readonly Parameter[] parameters;
        readonly MethodInvoker? method;
        readonly ConstructorInvoker? constructor;
        readonly bool isStatic, givesResult, givesBack, takesRest;

        readonly record struct Parameter(Type Type, bool IsIn, bool IsOut, bool HasDefault, object? Default);

        public Overload(string name, MethodBase called)
        {
            this.name = name;
            parameters = [.. called.GetParameters().Select(Describe)];
            takesRest = called.GetParameters().LastOrDefault()?.IsDefined(typeof(ParamArrayAttribute)) == true;
            givesBack = Array.Exists(parameters, parameter => parameter.IsOut);
            isStatic = called.IsStatic || called.IsConstructor;
            if (called is ConstructorInfo making) constructor = ConstructorInvoker.Create(making);
            else method = MethodInvoker.Create(called);
            givesResult = called is not MethodInfo { ReturnType: var result } || result != typeof(void);
        }

        int First => isStatic ? 1 : 2;

        static Parameter Describe(ParameterInfo parameter)
        {
            bool isReference = parameter.ParameterType.IsByRef;
            Type type = isReference ? parameter.ParameterType.GetElementType()! : parameter.ParameterType;
            object? missing = parameter.HasDefaultValue ? parameter.DefaultValue : null;
            if (missing is not null && type.IsEnum) missing = Enum.ToObject(type, missing);
            return new Parameter(type, !parameter.IsOut, isReference && !parameter.IsIn, parameter.HasDefaultValue, missing);
        }

        public int Fit(LuaState lua)
        {
            int sum = 0, at = First;
            for (int i = 0; i < parameters.Length; i++)
            {
                if (!parameters[i].IsIn) continue;
                if (takesRest && i == parameters.Length - 1) return sum + 1 + FitRest(lua, at);
                sum += lua.TypeOf(at) <= Lua.TNil && parameters[i].HasDefault ? 1 : LuaReaders.Fit(lua, at, parameters[i].Type);
                at++;
            }
            return lua.Count >= at ? LuaReaders.Impossible : sum;
        }

        int FitRest(LuaState lua, int at)
        {
            int sum = 0;
            for (; at <= lua.Count; at++) sum += LuaReaders.Fit(lua, at, parameters[^1].Type.GetElementType()!);
            return sum;
        }

        public int Call(LuaState lua)
        {
            object? self = isStatic ? null : LuaMembers.Self(lua, name);
            if (givesBack || parameters.Length > Few) return CallWithList(lua, self);
            int at = First;
            object? a = Next(lua, 0, ref at), b = Next(lua, 1, ref at), c = Next(lua, 2, ref at), d = Next(lua, 3, ref at);
            object? result = constructor is not null ? Construct(a, b, c, d) : parameters.Length switch
            {
                0 => method!.Invoke(self),
                1 => method!.Invoke(self, a),
                2 => method!.Invoke(self, a, b),
                3 => method!.Invoke(self, a, b, c),
                _ => method!.Invoke(self, a, b, c, d),
            };
            if (!givesResult) return 0;
            lua.Put(result);
            return 1;
        }

        object Construct(object? a, object? b, object? c, object? d) => parameters.Length switch
        {
            0 => constructor!.Invoke(),
            1 => constructor!.Invoke(a),
            2 => constructor!.Invoke(a, b),
            3 => constructor!.Invoke(a, b, c),
            _ => constructor!.Invoke(a, b, c, d),
        };

        /// <summary>Calls the method with an array of arguments. Returns its result first, then the values of its ref and out parameters.</summary>
        int CallWithList(LuaState lua, object? self)
        {
            var values = new object?[parameters.Length];
            int at = First, results = 0;
            for (int i = 0; i < values.Length; i++) values[i] = Next(lua, i, ref at);
            object? result = constructor is not null ? constructor.Invoke(values) : method!.Invoke(self, values.AsSpan());
            if (givesResult)
            {
                lua.Put(result);
                results++;
            }
            for (int i = 0; i < values.Length; i++)
            {
                if (!parameters[i].IsOut) continue;
                lua.Put(values[i]);
                results++;
            }
            return results;
        }

        object? Next(LuaState lua, int i, ref int at)
        {
            if (i >= parameters.Length) return null;
            Parameter parameter = parameters[i];
            if (!parameter.IsIn) return null;
            if (takesRest && i == parameters.Length - 1) return Rest(lua, at, parameter.Type);
            int place = at++;
            if (lua.TypeOf(place) <= Lua.TNil && parameter.HasDefault) return parameter.Default;
            return LuaMembers.Read(lua, place, parameter.Type, name);
        }

        /// <summary>Returns the arguments for a "params" parameter, which a script gives one by one or as a single table.</summary>
        object? Rest(LuaState lua, int at, Type type)
        {
            if (at == lua.Count && lua.TypeOf(at) == Lua.TTable) return LuaMembers.Read(lua, at, type, name);
            Type element = type.GetElementType()!;
            var rest = Array.CreateInstance(element, Math.Max(lua.Count - at + 1, 0));
            for (int i = 0; i < rest.Length; i++) rest.SetValue(LuaMembers.Read(lua, at + i, element, name), i);
            return rest;
        }
    }
}
