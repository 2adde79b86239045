using System;
using System.Collections.Generic;

namespace Engine.Scenes;

/// <summary>Order in which component classes get their calls of OnFrame and OnLateFrame: lower numbers first. A class without this attribute has 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FrameOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>Which hooks a component class overrides, found once for each class.</summary>
internal sealed class ComponentHooks
{
    static readonly Dictionary<Type, ComponentHooks> known = new();

    public readonly bool FirstFrame, Frame, LateFrame, Moved;
    public readonly int Order;

    ComponentHooks(Type type)
    {
        FirstFrame = Overrides(type, nameof(SceneComponent.OnFirstFrame));
        Frame = Overrides(type, nameof(SceneComponent.OnFrame));
        LateFrame = Overrides(type, nameof(SceneComponent.OnLateFrame));
        Moved = Overrides(type, nameof(SceneComponent.OnMoved));
        Order = ((FrameOrderAttribute?)Attribute.GetCustomAttribute(type, typeof(FrameOrderAttribute)))?.Order ?? 0;
    }

    public static ComponentHooks Of(Type type)
    {
        if (!known.TryGetValue(type, out var hooks)) known[type] = hooks = new ComponentHooks(type);
        return hooks;
    }

    static bool Overrides(Type type, string hook)
    {
        const System.Reflection.BindingFlags all = System.Reflection.BindingFlags.Instance
            | System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.NonPublic;
        return type.GetMethod(hook, all, Type.EmptyTypes)!.DeclaringType != typeof(SceneComponent);
    }
}

/// <summary>Calls the frame hooks of all components: by order number, then by first activation.</summary>
internal static class FrameHooks
{
    static readonly SortedList<int, List<SceneComponent>> frame = new(), late = new();
    static readonly List<SceneComponent> first = new();
    static long lastNumber;

    public static void Reset()
    {
        frame.Clear();
        late.Clear();
        first.Clear();
        lastNumber = 0;
    }

    public static void Join(SceneComponent component)
    {
        var hooks = component.Hooks;
        component.FrameNumber = ++lastNumber;
        if (hooks.Frame) Place(frame, hooks.Order).Add(component);
        if (hooks.LateFrame) Place(late, hooks.Order).Add(component);
        component.WaitsForFirstFrame = hooks.FirstFrame;
        if (hooks.FirstFrame) first.Add(component);
    }

    /// <summary>Runs first-frame hooks until no active component waits for one: a hook may add or enable the next component.</summary>
    public static void RunFirst()
    {
        bool found = first.Count > 0;
        while (found)
        {
            found = false;
            for (int i = 0; i < first.Count; i++)
            {
                var component = first[i];
                if (!component.WaitsForFirstFrame || !component.IsOn || component.IsDestroyed) continue;
                component.WaitsForFirstFrame = false;
                component.Guard(SceneComponent.Hook.FirstFrame);
                found = true;
            }
            first.RemoveAll(static c => !c.WaitsForFirstFrame || c.IsDestroyed);
        }
    }

    /// <summary>Runs the frame hooks. Components that are made during this step join in the next frame.</summary>
    public static void RunFrame() => Run(frame, SceneComponent.Hook.Frame, lastNumber);

    public static void RunLate() => Run(late, SceneComponent.Hook.LateFrame, long.MaxValue);

    static void Run(SortedList<int, List<SceneComponent>> lists, SceneComponent.Hook hook, long newest)
    {
        for (int o = 0; o < lists.Count; o++)
        {
            var list = lists.Values[o];
            int order = lists.Keys[o];
            bool ended = false;
            for (int i = 0; i < list.Count; i++)
            {
                var component = list[i];
                if (component.IsDestroyed) ended = true;
                else if (component.IsOn && component.FrameNumber <= newest && !component.WaitsForFirstFrame)
                    component.Guard(hook);
            }
            if (ended) list.RemoveAll(static c => c.IsDestroyed);
            // If a hook has added a component with a new, lower order number, the current list has moved to a higher index.
            while (lists.Keys[o] != order) o++;
        }
    }

    static List<SceneComponent> Place(SortedList<int, List<SceneComponent>> lists, int order)
    {
        if (!lists.TryGetValue(order, out var list)) lists[order] = list = new List<SceneComponent>();
        return list;
    }
}
