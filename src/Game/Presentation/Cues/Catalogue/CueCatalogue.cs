using System;
using System.Collections.Generic;
using System.Linq;

namespace DravGame;

/// <summary>
/// The catalogue of cues. Each cue class has one line, which lists its steps; each family of cues is a derived class with its own lines.
/// <code>new("Sugar_JumpBomb_Fire01", Pulse(ETT_LIGHT), Attach(0, Fire), TriSkill, End(0.5f))</code>
/// All steps begin together with the cue, except those inside <see cref="At"/>. A cue without <see cref="End"/> lasts until the code that plays it ends it.
/// </summary>
public abstract partial class CueCatalogue
{
    const string Prefix = "Cmt_";

    static readonly Lazy<Dictionary<string, CueLine>> lines = new(static () => NamedClasses<CueCatalogue>.All
        .SelectMany(static family => ((CueCatalogue)Activator.CreateInstance(family)!).Lines)
        .SelectMany(static line => line.Names, static (line, name) => (line, name))
        .ToDictionary(static entry => Prefix + entry.name, static entry => entry.line));

    /// <summary>Full names of all cue classes.</summary>
    public static IEnumerable<string> Names => lines.Value.Keys;

    protected abstract CueLine[] Lines { get; }

    public static CueLine? Find(string className) => lines.Value.GetValueOrDefault(className);
}
