namespace DravGame;

/// <summary>The behaviour trees that a match can give to its characters.</summary>
public static partial class BehaviourTrees
{
    /// <summary>Trees are read from this folder from now on.</summary>
    public static void Open(string folder) { }

    /// <summary>Forgets what was read.</summary>
    public static void Close() { }
}
