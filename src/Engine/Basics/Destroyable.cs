using System.Collections.Generic;

namespace Engine.Basics;

/// <summary>
/// What others may keep a reference to after it has ended. Read such a reference through
/// <see cref="Kept.Live{T}"/>.
/// </summary>
public abstract class Destroyable
{
    static int lastSerial;
    static readonly List<Destroyable> marked = new();

    public virtual string Name { get; set; } = "";

    /// <summary>Counts creations: unique, and ascending in time.</summary>
    public int Serial { get; } = ++lastSerial;

    public bool IsDestroyed { get; private protected set; }

    /// <summary>Its last hooks run, or have run.</summary>
    private protected bool IsLeaving { get; private set; }

    /// <summary>Destruction was asked for; it takes effect at the end of the frame.</summary>
    public bool IsEnding { get; private set; }

    /// <summary>Takes effect at the end of the frame; until then the thing is fully there.</summary>
    public void Destroy()
    {
        if (IsDestroyed || IsEnding) return;
        IsEnding = true;
        marked.Add(this);
        OnEnding();
    }

    /// <summary>Takes effect at once.</summary>
    public void DestroyNow()
    {
        // A hook of what is just ending may ask for the same again.
        if (IsDestroyed || IsLeaving) return;
        IsLeaving = true;
        End();
    }

    /// <summary>Ends the thing and sets <see cref="IsDestroyed"/>.</summary>
    private protected abstract void End();

    private protected virtual void OnEnding() { }

    /// <summary>False, with a warning, once it is destroyed: then nothing starts on it and nothing in the tree changes.</summary>
    internal bool Usable(string asked)
    {
        if (!IsDestroyed) return true;
        Log.Warning($"{asked} was asked of the destroyed thing {Name}");
        return false;
    }

    internal static void EndMarked()
    {
        for (int i = 0; i < marked.Count; i++) marked[i].DestroyNow();
        marked.Clear();
    }

    internal static void Reset() => marked.Clear();
}

public static class Kept
{
    /// <summary>Null once the thing is destroyed.</summary>
    public static T? Live<T>(this T? kept) where T : class => kept is Destroyable { IsDestroyed: true } ? null : kept;
}
