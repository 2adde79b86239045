using DravGame.Framework;

namespace DravGame;

/// <summary>The talents of heroes: what they change and at which level they open.</summary>
public sealed partial class GeniusMgr : Singleton<GeniusMgr>
{
    public const int TalentCount = 12;

    /// <summary>Returns 1 for each talent that a hero of this level has opened, and 0 for the others.</summary>
    public int[] CalculateGeniusArray(int heroID, int level)
    {
        var flags = new int[TalentCount];
        for (int i = 0; i < TalentCount; i++)
        {
            if (TableTalentNewScriptable.Get()?.GetData(heroID * 100 + i + 1) is { } row && level >= row.CharacterLevel) flags[i] = 1;
        }
        return flags;
    }
}
