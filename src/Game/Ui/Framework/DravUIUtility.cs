namespace DravGame;

/// <summary>What panels and marks share.</summary>
public static partial class DravUIUtility
{
    /// <summary>Out of every sight: what is not to be seen there goes on running.</summary>
    public static readonly Vec3 InfinityPosition3D = new(1e6f, 1e6f, 0);
}
