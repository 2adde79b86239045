using System.Collections.Generic;
using DravGame.MapData;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// What the scene of a map provides for the match and for the small map. The component is on the object "Map"; a record with the map's data may switch off or
/// change parts of the scene.
/// </summary>
public sealed partial class MapDataHolder : SceneComponent
{
    public const int SmallMapBgSize = 256;

    /// <summary>Name of the object on which the map tools paint the floor.</summary>
    public static string mapCheckerCanvasName = "FloorLayerPainter";

    /// <summary>The component with the data of the loaded map; null for none.</summary>
    public static MapDataHolder? Instance { get; set; }

    static MapDataHolder() => Framework.StaticState.OnReset(static () => Instance = null);

    public Brush mapCheckerBrush = new();

    /// <summary>
    /// Rectangle of the map in which the battle takes place: its x is the world's x, its y the world's z. The floor has one cell for each unit.
    /// </summary>
    public Rect MapRange;

    public Rect SmallMapRange;

    /// <summary>Camps of the map, by camp number from 1.</summary>
    public List<CampConfigHolder> CampConfigHolders = [];

    /// <summary>Place to which the camera moves when the match is over.</summary>
    public Placement? EndCameraFocusPoint;

    /// <summary>Points that computer heroes attack and defend.</summary>
    public List<Placement> AttackDefensePts = [];

    /// <summary>Points among which a computer hero chooses at random the next one to walk to.</summary>
    public List<Placement> AIPathPoints = [];

    /// <summary>Distance, in units of the world, from a camp's spawn point within which its heroes count as at home.</summary>
    public int CampRange = 13;

    public List<BaseArea> Areas = [];
    public List<MovingObject> MovingObjects = [];
    public Sprite? SmallMapBg, BigMapBg;
    public List<SceneObject> allCandyProducer = [];

    /// <summary>True when the hero spawn points are groups: each camp takes one group, and its heroes use the points below it.</summary>
    public bool UseGroupSpwanPoint;

    public List<Placement?> HeroSpwanPoints = [];
    public List<int> EnergyBallSpwanRanges = [];
    public List<MonsterGenerator> MonsterGenerators = [];
    public List<RunesGenerator> RunesGenerators = [];
    public List<BaseMapEvent> MapEvents = [];
    public float smallMapScale = 1, bigMapScale = 2;
    public CampBaseCfg campBaseCfg = new();
    public List<AirDropEventData> AirDropEvents = [];
    public List<BattleBuffConfig> BattleBuffs = [];

    /// <summary>Colours for the players' marks on the map. Each colour is used by one player only.</summary>
    public List<Colour> MapMarkColors = [];

    /// <summary>Setting of the map tools for the format of map records. The game does not read it.</summary>
    public bool mapExport_useScriptableFormat = true;

    /// <summary>Whether a map record written from this scene moves the scene's objects to their places when it is loaded.</summary>
    public bool mapExport_needUpdateTransform = true;

    /// <summary>Setting of the map tools for the states of floor cells. The game does not read it.</summary>
    public bool mapExport_enableFloorBlockState = true;

    /// <summary>ID of the map record that is applied to this scene; empty for none.</summary>
    public string mapExport_mapDataID = "";

    /// <summary>
    /// Hero spawn points in simulation coordinates. When they are in groups, this list has the points of the first group, then those of the second, and so on.
    /// </summary>
    public List<VInt3> HeroSpwanVIntPoints { get; } = [];

    /// <summary>Index in <see cref="HeroSpwanVIntPoints"/> at which each group of spawn points begins.</summary>
    public List<int> HeroSpwanGroup { get; } = [];

    /// <summary>Which camp has taken which group of spawn points, and which point each camp has used last.</summary>
    public GroupSpwanData[] CampSpwanData { get; private set; } = [];

    /// <summary>Colours of floor cells in the map tools, by <see cref="FloorBlockState"/>.</summary>
    public Colour[] FloorColors => [mapCheckerBrush.usableColor, mapCheckerBrush.explosibleColor, new Colour(0.5f, 0.5f, 0.5f)];

    public override void OnCreated()
    {
        Instance = this;
        if (FloorBlockArray.Count == 0) LayFloor();
        LoadFromJsonAsset();
        CollectSpawnSpots();
        CheckFloor();
        CloseBorders();
    }

    public override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    public void LoadFromJsonAsset()
    {
        MDebug.BeginWatch("Load Map Json");
        MapDataToJsonUtility.LoadFromAsset(mapExport_mapDataID, this);
        MDebug.EndWatch();
    }

    /// <summary>Writes the map record in the map tools. The game writes nothing.</summary>
    public void SaveMapDataToJsonAsset() { }

    public VInt3 GetAttackDefensePoint(Random random)
    {
        if (AttackDefensePts.Count > 0) return new VInt3(AttackDefensePts[random.Range(0, AttackDefensePts.Count)].Position);
        MDebug.LogError("AI的攻防点没配置, 怎么能是空的呢?".Colored(Colors.red));
        return VInt3.zero;
    }

    /// <summary>Returns a camp's next spawn point. Each call moves on to the one after it.</summary>
    public VInt3 GetCampAlivePoint(int camp) =>
        GetCampConfig(camp) is { } config ? new VInt3(config.GetNextSpawnPoint().Position) : VInt3.zero;

    public CampConfigHolder? GetCampConfig(int camp)
    {
        for (int i = 0; i < CampConfigHolders.Count; i++)
        {
            if (CampConfigHolders[i].Camp == camp) return CampConfigHolders[i];
        }
        return null;
    }

    public T? GetMapEvent<T>(EventType eventType) where T : BaseMapEvent
    {
        for (int i = 0; i < MapEvents.Count; i++)
        {
            if (MapEvents[i].GetEventType() == eventType) return MapEvents[i] as T;
        }
        return null;
    }

    void CollectSpawnSpots()
    {
        if (UseGroupSpwanPoint) CampSpwanData = ZolvUtils.FillArray(HeroSpwanPoints.Count, static () => new GroupSpwanData(-1, -1));
        foreach (Placement? point in HeroSpwanPoints)
        {
            if (point is null) continue;
            if (!UseGroupSpwanPoint)
            {
                HeroSpwanVIntPoints.Add(new VInt3(point.Position));
                continue;
            }
            HeroSpwanGroup.Add(HeroSpwanVIntPoints.Count);
            foreach (Placement spot in point.Children) HeroSpwanVIntPoints.Add(new VInt3(spot.Position));
        }
    }
}
