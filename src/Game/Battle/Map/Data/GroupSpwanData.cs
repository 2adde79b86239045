namespace DravGame;

/// <summary>Use of the groups of hero spawn points. Both values are -1 at first.</summary>
/// <param name="groupToCamp">Camp that took the group with this record's index.</param>
/// <param name="campToIndex">Spawn point that the camp with this record's index used last.</param>
public struct GroupSpwanData(int groupToCamp, int campToIndex)
{
    public int groupToCamp = groupToCamp, campToIndex = campToIndex;
}
