using System.Collections.Generic;

namespace Engine.Physics;

/// <summary>Detects which colliders stand in triggers, by the boxes around both. Changes are noticed only by <see cref="Step"/>.</summary>
public static class Contacts
{
    /// <summary>Tells the watchers of triggers which colliders have entered or left since the last call.</summary>
    public static void Step()
    {
        // The list of colliders is read anew in each step, since a watcher may remove colliders from the scene.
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
