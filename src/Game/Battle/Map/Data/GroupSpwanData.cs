namespace DravGame;

/// <summary>
/// Tells which hero spawn points are taken, on maps whose spawn points are in groups. The record with index i holds two independent values: one about group i,
/// the other about camp i.
/// </summary>
/// <param name="groupToCamp">Camp that has taken group i; -1 for none.</param>
/// <param name="campToIndex">Index of the spawn point that camp i has used last; -1 for none.</param>
public struct GroupSpwanData(int groupToCamp, int campToIndex)
{
    public int groupToCamp = groupToCamp, campToIndex = campToIndex;
}
