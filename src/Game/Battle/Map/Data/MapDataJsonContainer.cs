namespace DravGame.MapData;

/// <summary>
/// One variant of a map: which of the objects that its scene places take part, where they stand, and how they are set.
/// </summary>
public sealed class MapDataJsonContainer
{
    readonly MapDataLoader[] loaders =
    [
        new AreaDataLoader(), new MonsterGeneratorDataLoader(), new RunesGeneratorDataLoader(), new FloorBlockDataLoader(),
        new SurvivalCircleDataLoader(),
    ];

    public string mapDataID = "";

    /// <summary>Whether loading this record also moves the scene's objects to their recorded positions.</summary>
    public bool needUpdateTransform;

    public AreaData[] areas = [];
    public MonsterGeneratorData[] monsterGenerators = [];
    public RunesGeneratorData[] runesGenerators = [];
    public FloorBlockData floorBlockArray = new();
    public SurvivalCircleData survivalCircle = new();

    public void SaveFromHolder(string mapDataID, MapDataHolder holder)
    {
        this.mapDataID = mapDataID;
        needUpdateTransform = holder.mapExport_needUpdateTransform;
        foreach (MapDataLoader loader in loaders) loader.SaveFromHolder(this, holder);
    }

    public void LoadToHolder(MapDataHolder holder)
    {
        foreach (MapDataLoader loader in loaders) loader.LoadToHolder(this, holder);
    }
}
