using System;
using System.Collections.Generic;
using System.Linq;

namespace Engine.Content;

/// <summary>Cache of loaded assets. Each is read once, and again only after it was destroyed or collected.</summary>
internal sealed class AssetCache
{
    sealed class Entry
    {
        public object? Kept;
        public WeakReference? Loose;
        public bool IsBeingRead, HasFailed;
    }

    /// <summary>Cached assets by path and asset type; the type is null for assets that are made without a file.</summary>
    readonly Dictionary<(string, Type?), Entry> entries = new();

    /// <summary>All cached assets that still exist.</summary>
    public IEnumerable<object> All => entries.Values.Select(entry => (entry.Kept ?? entry.Loose?.Target).Live()).OfType<object>();

    public object? Read(ContentFile file, AssetKind kind) => Get((file.Path, kind.Type), () => kind.Read(file));

    public object? Make(string name, Func<object?> make) => Get((name.ToLowerInvariant(), null), make);

    public void Clear() => entries.Clear();

    /// <summary>Turns the cache's references into weak ones: assets that nobody else uses can be collected.</summary>
    public void Loosen()
    {
        foreach (var entry in entries.Values)
        {
            if (entry.Kept is not null) entry.Loose = new WeakReference(entry.Kept);
            entry.Kept = null;
        }
    }

    /// <summary>Destroys all cached assets and empties the cache.</summary>
    public void Destroy()
    {
        foreach (var entry in entries.Values) ((entry.Kept ?? entry.Loose?.Target) as Destroyable)?.DestroyNow();
        entries.Clear();
    }

    object? Get((string Name, Type?) key, Func<object?> read)
    {
        if (!entries.TryGetValue(key, out var entry)) entries[key] = entry = new Entry();
        entry.Kept ??= entry.Loose?.Target;
        if (entry.Kept.Live() is { } found) return found;
        if (entry.HasFailed) return null;
        if (entry.IsBeingRead)
        {
            Log.Error($"{key.Name} refers to itself and cannot be loaded");
            return null;
        }
        entry.IsBeingRead = true;
        try
        {
            using (Dormancy.Hold()) return entry.Kept = read();
        }
        catch (Exception failure)
        {
            // An asset that cannot be read is logged only once: later requests return null without another attempt.
            entry.HasFailed = true;
            Log.Error($"{key.Name}: {failure.Message}");
            return null;
        }
        finally
        {
            entry.IsBeingRead = false;
        }
    }
}
