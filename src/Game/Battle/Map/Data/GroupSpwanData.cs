namespace DravGame;

/// <summary>Who uses the groups of hero spawn points. Both are -1 at first.</summary>
/// <param name="groupToCamp">The camp that took the group of this record's index.</param>
/// <param name="campToIndex">The spot that the camp of this record's index used last.</param>
public struct GroupSpwanData(int groupToCamp, int campToIndex)
{
    public int groupToCamp = groupToCamp, campToIndex = campToIndex;
}
