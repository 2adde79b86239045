using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace DravGame.Skill;

// The classes of all skill scripts, which are found once for all matches.
public sealed partial class SkillSystem
{
    static readonly Dictionary<Type, Action<TableSkill, int, int>> ScriptPreloadFuncs = FindPreloadFuncs();

    /// <summary>Finds the classes of all skill scripts before the first match needs them.</summary>
    public static void PreloadScriptTypeInfos() => ScriptPreloadFuncs.EnsureCapacity(0);

    /// <summary>
    /// Returns the method that fills the object pools for a class of skill scripts; null for none. Its parameters are the skill's row, the skin's id
    /// and the number of copies to create of each pooled object.
    /// </summary>
    public static Action<TableSkill, int, int>? GetPreloadFunc(Type type) => ScriptPreloadFuncs.GetValueOrDefault(type);

    public static ISkillScript CreateScript(SkillCondition condition) =>
        (ISkillScript)Activator.CreateInstance(condition.Define.GetScriptType())!;

    static Dictionary<Type, Action<TableSkill, int, int>> FindPreloadFuncs()
    {
        var found = new Dictionary<Type, Action<TableSkill, int, int>>();
        foreach (Type type in NamedClasses<SkillScriptBase>.All)
        {
            MethodInfo? preload = type.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
                .FirstOrDefault(static method => method.IsDefined(typeof(SkillPreloadMeta)));
            if (preload is not null) found[type] = preload.CreateDelegate<Action<TableSkill, int, int>>();
        }
        return found;
    }
}
