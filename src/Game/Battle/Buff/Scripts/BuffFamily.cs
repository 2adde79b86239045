using System;
using System.Collections.Generic;
using System.Linq;

namespace DravGame.Skill;

/// <summary>
/// Scripts of buffs by the names that table rows use, grouped by hero, by items or by mode. Most scripts are one line, put together
/// from the rule parts of this class; scripts that keep state between two events are classes of their own.
/// <code>
/// ["HeavyShots"] = Dealt(Of(121), IsCritical, Scale(Arg(0)), Give(Victim, 4001)),
/// ["Rage"] = () => new Rage(),
/// </code>
/// </summary>
public abstract partial class BuffFamily
{
    static readonly Dictionary<string, Func<BaseBuffScript>> all = NamedClasses<BuffFamily>.All
        .SelectMany(static type => ((BuffFamily)Activator.CreateInstance(type)!).Scripts).ToDictionary();

    /// <summary>Names of all buff scripts.</summary>
    public static IReadOnlyCollection<string> Names => all.Keys;

    protected abstract Dictionary<string, Func<BaseBuffScript>> Scripts { get; }

    /// <summary>Creates a buff script by its name; the plain script for an empty or unknown name.</summary>
    public static BaseBuffScript CreateScript(string name) => all.TryGetValue(name, out var create) ? create() : new BaseBuffScript();
}
