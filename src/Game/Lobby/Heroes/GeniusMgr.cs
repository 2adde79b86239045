using DravGame.Framework;

namespace DravGame;

/// <summary>Computes which talents a hero has opened, and how talents change the attributes of heroes and skills.</summary>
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
