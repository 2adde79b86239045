using System;
using System.Collections.Generic;
using System.Linq;

namespace DravGame.Skill;

/// <summary>Some of the scripts of buffs, by the names that the rows of buffs give them.</summary>
public abstract class BuffFamily
{
    static readonly Dictionary<string, Func<BaseBuffScript>> all = NamedClasses<BuffFamily>.All
        .SelectMany(static type => ((BuffFamily)Activator.CreateInstance(type)!).Scripts).ToDictionary();

    protected abstract Dictionary<string, Func<BaseBuffScript>> Scripts { get; }

    /// <summary>The plain script for an unknown name, and for none.</summary>
    public static BaseBuffScript CreateScript(string name) => all.TryGetValue(name, out var create) ? create() : new BaseBuffScript();
}
