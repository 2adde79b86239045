namespace DravGame.MapData;

/// <summary>A rune point as a map's record keeps it.</summary>
public sealed class RunesGeneratorData : PlacedData
{
    /// <summary>True when the rune point stands on a visible pedestal, whose position, angles and scale the record also contains.</summary>
    public bool bPar;

    public MapInt3 plp, plr, pls;

    public RunesGenerator.GenerateType type;
    public eItemID[] items = [];
    public int ft, rt;
    public bool cd;
    public MapColor sc;
    public bool bIcn, bTim;
}
