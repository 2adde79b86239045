namespace DravGame.MapData;

/// <summary>A rune point that a map keeps.</summary>
public sealed class RunesGeneratorData : PlacedData
{
    /// <summary>The object stands on something visible, which is placed too.</summary>
    public bool bPar;

    public MapInt3 plp, plr, pls;

    public RunesGenerator.GenerateType type;
    public eItemID[] items = [];
    public int ft, rt;
    public bool cd;
    public MapColor sc;
    public bool bIcn, bTim;
}
