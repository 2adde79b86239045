using System.Collections.Generic;
using DravGame.MapData;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// What the scene of a map places for the match, and how the map is shown on the small one. It stands on the object
/// "Map"; a record with the map's data may switch off or change part of it.
/// </summary>
public sealed partial class MapDataHolder : SceneComponent
{
    public const int SmallMapBgSize = 256;

    /// <summary>The object of the map tools on which the floor is painted.</summary>
    public static string mapCheckerCanvasName = "FloorLayerPainter";

    /// <summary>The holder of the loaded map.</summary>
    public static MapDataHolder? Instance { get; set; }

    static MapDataHolder() => Framework.StaticState.OnReset(static () => Instance = null);

    public Brush mapCheckerBrush = new();

    /// <summary>The ground of the battle: its x is the world's x, its y the world's z. One floor cell a unit.</summary>
    public Rect MapRange;

    public Rect SmallMapRange;

    /// <summary>By camp number, from 1 on.</summary>
    public List<CampConfigHolder> CampConfigHolders = [];

    /// <summary>Where the camera goes when the match is over.</summary>
    public Placement? EndCameraFocusPoint;

    /// <summary>What computer heroes attack and defend, and the points that they pass.</summary>
    public List<Placement> AttackDefensePts = [], AIPathPoints = [];

    /// <summary>Distance from its spawn point within which a computer hero is at home.</summary>
    public int CampRange = 13;

    public List<BaseArea> Areas = [];
    public List<MovingObject> MovingObjects = [];
    public Sprite? SmallMapBg, BigMapBg;
    public List<SceneObject> allCandyProducer = [];

    /// <summary>The hero spawn points are groups: each camp takes one, and its heroes the points below it.</summary>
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

    /// <summary>Colours of the players' map marks; each is given once.</summary>
    public List<Colour> MapMarkColors = [];

    // For the map tools.
    public bool mapExport_useScriptableFormat = true, mapExport_needUpdateTransform = true, mapExport_enableFloorBlockState = true;

    /// <summary>The record that is applied to this scene.</summary>
    public string mapExport_mapDataID = "";

    /// <summary>The spots of <see cref="HeroSpwanPoints"/> as the simulation has them.</summary>
    public List<VInt3> HeroSpwanVIntPoints { get; } = [];

    /// <summary>Where each group begins among the spots.</summary>
    public List<int> HeroSpwanGroup { get; } = [];

    /// <summary>One for each group.</summary>
    public GroupSpwanData[] CampSpwanData { get; private set; } = [];

    /// <summary>By the state of a floor cell.</summary>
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

    public VInt3 GetAttackDefensePoint(Random random)
    {
        if (AttackDefensePts.Count > 0) return new VInt3(AttackDefensePts[random.Range(0, AttackDefensePts.Count)].Position);
        MDebug.LogError("AI的攻防点没配置, 怎么能是空的呢?".Colored(Colors.red));
        return VInt3.zero;
    }

    /// <summary>Of the camp's spawn points the one whose turn it is; the next call gives the next one.</summary>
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
