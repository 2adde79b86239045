using DravGame.Framework;

namespace DravGame;

/// <summary>What a hero's talents do and when they open.</summary>
public sealed partial class GeniusMgr : Singleton<GeniusMgr>
{
    public const int TalentCount = 12;

    /// <summary>For each talent of the hero 1 when this level has opened it, else 0.</summary>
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
