using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Reflection;
using ClientDataBase;
using DravGame;
using Engine.Scenes;

namespace Game.Tests.Battle;

/// <summary>
/// Records the state of a match after each frame, field by field, and finds the first frame and field in which two runs differ.
/// <code>
/// Assert.Null(StateLog.Difference(live.States, replay.States));
/// </code>
/// A run in another process returns its log as text, which <see cref="Parse"/> reads. All fields that can be reached from the
/// engine are recorded by themselves, except those of the visible side.
/// </summary>
public sealed class StateLog
{
    const string Gone = "gone";

    /// <summary>Types that are not recorded: the visible side with all floats, event handlers, and the floor with its thousands of cells.</summary>
    static readonly HashSet<Type> leftOut =
    [
        typeof(CharacterActor), typeof(HudComponent), typeof(EffectComponent), typeof(AnimationComponent), typeof(FacadeComponent),
        typeof(DravGame.Skill.SkillEffect), typeof(CmtMgr), typeof(Cinematic), typeof(BlockList), typeof(EventManager), typeof(BattleProcess),
        typeof(float), typeof(double),
    ];

    static readonly Dictionary<Type, FieldInfo[]> fieldsOf = [];

    /// <summary>The changes of each frame, as (path of the field, value).</summary>
    readonly List<List<(string Path, string Value)>> frames = [];

    readonly Dictionary<string, (string Value, int Frame)> state = [];
    readonly Dictionary<object, string> places = new(ReferenceEqualityComparer.Instance);
    readonly Queue<object> waiting = new();

    public void Note(BattleEngine engine)
    {
        frames.Add([]);
        places.Clear();
        Meet("match", engine);
        // A breadth-first search names each object by the shortest path to it.
        while (waiting.TryDequeue(out object? next)) Walk(places[next], next);
        foreach (string path in state.Where(entry => entry.Value.Frame != frames.Count).Select(entry => entry.Key).ToList())
        {
            frames[^1].Add((path, Gone));
            state.Remove(path);
        }
    }

    /// <summary>Returns the first frame and field in which two runs differ, or null when they are equal.</summary>
    public static string? Difference(StateLog one, StateLog other)
    {
        for (int i = 0; i < Math.Min(one.frames.Count, other.frames.Count); i++)
        {
            if (one.frames[i].SequenceEqual(other.frames[i])) continue;
            string path = one.frames[i].Concat(other.frames[i]).First(change => one.ValueAt(i, change.Path) != other.ValueAt(i, change.Path)).Path;
            return $"frame {i + 1}: {path}: {one.ValueAt(i, path)} | {other.ValueAt(i, path)}";
        }
        return one.frames.Count == other.frames.Count ? null : $"{one.frames.Count} frames | {other.frames.Count} frames";
    }

    public override string ToString() =>
        string.Concat(frames.Select(changes => "\n" + string.Concat(changes.Select(change => $"{change.Path}\t{change.Value}\n"))));

    public static StateLog Parse(string text)
    {
        var log = new StateLog();
        using var lines = new StringReader(text);
        while (lines.ReadLine() is { } line)
        {
            if (line == "") log.frames.Add([]);
            else log.frames[^1].Add((line[..line.IndexOf('\t')], line[(line.IndexOf('\t') + 1)..]));
        }
        return log;
    }

    string ValueAt(int frame, string path)
    {
        for (; frame >= 0; frame--)
        {
            int at = frames[frame].FindIndex(change => change.Path == path);
            if (at >= 0) return frames[frame][at].Value;
        }
        return Gone;
    }

    void Walk(string place, object thing)
    {
        if (thing is IDictionary map)
        {
            foreach (DictionaryEntry entry in map) Meet($"{place}[{entry.Key}]", entry.Value);
        }
        else if (thing is IEnumerable list)
        {
            int i = 0;
            foreach (object? element in list) Meet($"{place}[{i++}]", element);
        }
        else
        {
            foreach (FieldInfo field in FieldsOf(thing.GetType())) Meet($"{place}.{NameOf(field)}", field.GetValue(thing));
        }
    }

    void Meet(string path, object? value)
    {
        if (value is null) Write(path, "none");
        else if (IsLeftOut(value.GetType())) return;
        else if (value is VFixedPoint number) Write(path, $"{number.ToBinary()} ({number})");
        else if (value is string or Enum || value.GetType().IsPrimitive) Write(path, Convert.ToString(value, CultureInfo.InvariantCulture)!);
        else if (value.GetType().IsValueType) Walk(path, value);
        else if (places.TryGetValue(value, out string? known)) Write(path, "= " + known);
        else
        {
            places.Add(value, path);
            waiting.Enqueue(value);
            Write(path, value.GetType().Name);
        }
    }

    void Write(string path, string value)
    {
        value = value.ReplaceLineEndings(" ");
        if (!state.TryGetValue(path, out var before) || before.Value != value) frames[^1].Add((path, value));
        state[path] = (value, frames.Count);
    }

    static bool IsLeftOut(Type type) => leftOut.Contains(type) || type.IsAssignableTo(typeof(Delegate)) || type.IsAssignableTo(typeof(TableClassBase))
        || type.IsAssignableTo(typeof(ScriptableObjectBase)) || type.Namespace?.StartsWith("Engine") == true
        || type.IsGenericType && type.GetGenericTypeDefinition() == typeof(CommonPool<>);

    /// <summary>Whether a field caches numbers of a skill. The visible side fills this cache too, so only its sources are compared.</summary>
    static bool IsWorkedOutWhenAsked(Type type, FieldInfo field) => type == typeof(DravGame.Skill.SkillInfo) && field.Name is "values" or "dirtyFlags";

    static FieldInfo[] FieldsOf(Type type)
    {
        if (fieldsOf.TryGetValue(type, out var known)) return known;
        var fields = new List<FieldInfo>();
        for (Type? at = type; at is not null && at != typeof(object) && at != typeof(SceneComponent); at = at.BaseType)
            fields.AddRange(at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(field => !IsLeftOut(field.FieldType) && !IsWorkedOutWhenAsked(type, field)));
        return fieldsOf[type] = [.. fields];
    }

    /// <summary>Returns the name of a field, or that of its property when the compiler made the field.</summary>
    static string NameOf(FieldInfo field) => field.Name[0] == '<' ? field.Name[1..field.Name.IndexOf('>')] : field.Name;
}
