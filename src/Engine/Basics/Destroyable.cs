using System.Collections.Generic;

namespace Engine.Basics;

/// <summary>
/// Base class of objects that others may still refer to after their destruction. Read such a reference through
/// <see cref="Kept.Live{T}"/>.
/// </summary>
public abstract class Destroyable
{
    static int lastSerial;
    static readonly List<Destroyable> marked = new();

    public virtual string Name { get; set; } = "";

    /// <summary>Unique number of this object, ascending in the order of creation.</summary>
    public int Serial { get; } = ++lastSerial;

    public bool IsDestroyed { get; private protected set; }

    /// <summary>True once the destruction of the object has begun, also while its last hooks still run.</summary>
    private protected bool IsLeaving { get; private set; }

    /// <summary>True once <see cref="Destroy"/> was called; the object is destroyed at the end of that frame.</summary>
    public bool IsEnding { get; private set; }

    /// <summary>Destroys the object at the end of the frame; until then it works as before.</summary>
    public void Destroy()
    {
        if (IsDestroyed || IsEnding) return;
        IsEnding = true;
        marked.Add(this);
        OnEnding();
    }

    /// <summary>Destroys the object at once, not at the end of the frame.</summary>
    public void DestroyNow()
    {
        // The hooks that run during the destruction may request it again.
        if (IsDestroyed || IsLeaving) return;
        IsLeaving = true;
        End();
    }

    /// <summary>Carries out the destruction and sets <see cref="IsDestroyed"/>.</summary>
    private protected abstract void End();

    private protected virtual void OnEnding() { }

    /// <summary>Returns false and logs a warning once the object is destroyed: nothing may be added to it or started on it then.</summary>
    internal bool Usable(string asked)
    {
        if (!IsDestroyed) return true;
        Log.Warning($"{asked} was called on the destroyed object {Name}");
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
    /// <summary>Returns the object, or null once it is destroyed.</summary>
    public static T? Live<T>(this T? kept) where T : class => kept is Destroyable { IsDestroyed: true } ? null : kept;
}
