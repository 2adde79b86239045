/*
 * Resolves a clip's tracks to members of one object's tree, so that later frames only write
 * values. The constructor does the lookups once, Show writes the tracks that were found, and
 * CallEvents turns clip events into method calls on the root's components. ClipPlayer keeps one
 * instance per clip, so objects added under the root later are not picked up.
 */
using System;
using System.Collections.Generic;
using System.Reflection;

namespace Engine.Motion;

/// <summary>A clip bound to the object that plays it.</summary>
internal sealed class ClipPose
{
    readonly List<(ClipTrack Track, Member Member, object Target)> tracks = new();
    readonly SceneObject root;

    public readonly Clip Clip;

    public ClipPose(Clip clip, SceneObject root)
    {
        Clip = clip;
        this.root = root;
        foreach (var track in clip.Tracks)
        {
            var on = track.Path.Length == 0 ? root.Placement : root.Placement.Find(track.Path);
            if (on is not null && Member.Find(on.Object, track.Member, out object target) is { } member) tracks.Add((track, member, target));
            else Log.Warning($"Clip {clip.Name} cannot find {track.Member} of {track.Path}", root);
        }
    }

    public void Show(float time)
    {
        // A target can be destroyed after the binding; its track is then passed over.
        foreach (var (track, member, target) in tracks)
            if (target is not Destroyable { IsDestroyed: true }) member.Set(target, track.Keys.At(time, track.Ease));
    }

    /// <summary>Calls the clip's events after one time, up to and including another, both in seconds.</summary>
    public void CallEvents(float after, float upTo)
    {
        // Events run in list order, not sorted by time. With after at -1, an event at time 0
        // passes too.
        for (int i = 0; i < Clip.Events.Count; i++)
        {
            var next = Clip.Events[i];
            if (next.Time > after && next.Time <= upTo) Call(next);
        }
    }

    void Call(ClipEvent asked)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        foreach (var component in root.Components)
        {
            try
            {
                if (component.GetType().GetMethod(asked.Method, any) is not { } method || method.GetParameters().Length > 1) continue;
                object?[] given = method.GetParameters() is [var only] ? [Given(only.ParameterType, asked.Number)] : [];
                // Without this flag, the log would show the reflection wrapper instead of the
                // method's own exception.
                method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, given, null);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, component);
            }
            // Only the first component with a fitting method is called, even if it throws.
            return;
        }
        Log.Warning($"Clip {Clip.Name} calls {asked.Method}, which no component of the object has", root);
    }

    /// <summary>
    /// ChangeType cannot produce enums, hence the separate case, which truncates: 2.7 gives 2,
    /// while an int parameter gets 3.
    /// </summary>
    static object Given(Type type, float number) =>
        type.IsEnum ? Enum.ToObject(type, (int)number) : Convert.ChangeType(number, type, null);
}
