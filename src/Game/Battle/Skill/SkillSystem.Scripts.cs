using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace DravGame.Skill;

/// <summary>The classes of all skill scripts. They are found once; no match ever changes them.</summary>
public sealed partial class SkillSystem
{
    static readonly Dictionary<Type, Action<TableSkill, int, int>> ScriptPreloadFuncs = FindPreloadFuncs();

    /// <summary>Finds them before the first match asks for one.</summary>
    public static void PreloadScriptTypeInfos() => ScriptPreloadFuncs.EnsureCapacity(0);

    /// <summary>What puts the needs of such a skill into the pools, for its row, a skin and a number of copies.</summary>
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
