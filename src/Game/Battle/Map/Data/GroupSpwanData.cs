namespace DravGame;

/// <summary>
/// Element of an array that serves two purposes, for maps whose hero spawn points are in groups: one value belongs to the group with the element's index, the
/// other to the camp with that number. Both are -1 at first.
/// </summary>
/// <param name="groupToCamp">Camp that took the group of spawn points with this element's index.</param>
/// <param name="campToIndex">Spawn point that the camp with this element's index used last.</param>
public struct GroupSpwanData(int groupToCamp, int campToIndex)
{
    public int groupToCamp = groupToCamp, campToIndex = campToIndex;
}
