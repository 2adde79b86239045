using System.Collections.Generic;

namespace Engine.Physics;

/// <summary>What stands in a trigger, as far as the boxes around both can tell. Nothing notices before somebody steps.</summary>
public static class Contacts
{
    /// <summary>Tells watchers what has changed since the last step.</summary>
    public static void Step()
    {
        // A watcher may take colliders out of the scene.
        for (int i = 0; i < Rays.Colliders.Length; i++)
        {
            Collider trigger = Rays.Colliders[i];
            if (trigger.IsTrigger && trigger.Object.Get<ITriggerWatcher>() is { } watcher) Renew(trigger, trigger.Inside ??= [], watcher);
        }
    }

    static void Renew(Collider trigger, List<Collider> inside, ITriggerWatcher watcher)
    {
        for (int i = inside.Count - 1; i >= 0; i--)
        {
            Collider other = inside[i];
            if (other.Slot >= 0 && trigger.Bounds.Overlaps(other.Bounds)) continue;
            inside.RemoveAt(i);
            watcher.OnTriggerLeft(other);
        }
        for (int i = 0; i < Rays.Colliders.Length; i++)
        {
            Collider other = Rays.Colliders[i];
            if (other.Object == trigger.Object || !trigger.Bounds.Overlaps(other.Bounds) || inside.Contains(other)) continue;
            inside.Add(other);
            watcher.OnTriggerEntered(other);
        }
    }
}
