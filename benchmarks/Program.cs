using System;
using System.Linq;
using System.Reflection;
using DravGame.Framework;

namespace Benchmarks;

/// <summary>
/// Prints one line for each figure, "name value unit": all figures, or those whose names begin with the first argument. A benchmark is a
/// static method that takes the <see cref="Bench"/> and has the attribute <see cref="SubjectAttribute"/>.
/// </summary>
public static class Program
{
    public static int Main(string[] arguments)
    {
        if (arguments is ["matches", ..]) return Matches.MatchesCommand.Run(arguments[1..]);
        string prefix = arguments.FirstOrDefault("");
        var subjects = (
            from type in typeof(Program).Assembly.GetTypes()
            from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            let subject = method.GetCustomAttribute<SubjectAttribute>()
            where subject is not null && (subject.Name.StartsWith(prefix) || prefix.StartsWith(subject.Name))
            orderby subject.Name
            select method.CreateDelegate<Action<Bench>>()).ToList();
        if (subjects.Count == 0) Console.Error.WriteLine($"There is no benchmark whose name begins with {prefix}");
        foreach (var measure in subjects)
        {
            StaticState.Reset();
            measure(new Bench(prefix));
        }
        return subjects.Count > 0 ? 0 : 1;
    }
}

/// <summary>Marks a method that measures figures. The names of its figures begin with the name given here.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SubjectAttribute(string name) : Attribute
{
    public string Name => name;
}
