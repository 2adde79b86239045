using System;
using System.Collections.Generic;
using System.Linq;

namespace DravGame.Skill;

/// <summary>
/// Scripts of buffs by the names that the rows of buffs give them: those of one hero, of items, of a mode. Most are a line
/// of the words that this class knows; what has to remember something between two events is a class of its own.
/// <code>
/// ["HeavyShots"] = Dealt(Of(121), IsCritical, Scale(Arg(0)), Give(Victim, 4001)),
/// ["Rage"] = () => new Rage(),
/// </code>
/// </summary>
public abstract partial class BuffFamily
{
    static readonly Dictionary<string, Func<BaseBuffScript>> all = NamedClasses<BuffFamily>.All
        .SelectMany(static type => ((BuffFamily)Activator.CreateInstance(type)!).Scripts).ToDictionary();

    /// <summary>Names of the scripts of all families.</summary>
    public static IReadOnlyCollection<string> Names => all.Keys;

    protected abstract Dictionary<string, Func<BaseBuffScript>> Scripts { get; }

    /// <summary>The plain script for an unknown name, and for none.</summary>
    public static BaseBuffScript CreateScript(string name) => all.TryGetValue(name, out var create) ? create() : new BaseBuffScript();
}
