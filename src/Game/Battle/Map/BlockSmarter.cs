namespace DravGame;

/// <summary>Knows the floor of the map cell by cell.</summary>
public static partial class BlockSmarter
{
    public static void InitBlockSparseArray() { }
    public static void ClearBlockSparseArray() { }
}
