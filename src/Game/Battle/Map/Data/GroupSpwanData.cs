namespace DravGame;

/// <summary>Record for a map whose hero spawn points are in groups. Both values are -1 at first.</summary>
/// <param name="groupToCamp">Camp that took the group of spawn points with this record's index.</param>
/// <param name="campToIndex">Spawn point that the camp with this record's index used last.</param>
public struct GroupSpwanData(int groupToCamp, int campToIndex)
{
    public int groupToCamp = groupToCamp, campToIndex = campToIndex;
}
