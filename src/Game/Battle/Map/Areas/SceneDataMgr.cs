using System.Collections.Generic;
using DravGame.Physics;
using Engine.Physics;

namespace DravGame;

/// <summary>
/// Connects the contents of the scene to the match and updates them: areas, monster generators, rune points and map events, in this order, and moving objects
/// after all other systems.
/// </summary>
public sealed partial class SceneDataMgr : BattleSystemBase
{
    public const string AreaTag = "Area", MoveObjectTag = "MoveObject";

    readonly Dictionary<SceneObject, BaseArea> areaMap = [];
    readonly Dictionary<SceneObject, MovingObject> moveObjectMap = [];
    readonly Dictionary<SceneObject, IPhysicsEntity> allPhysicsEntities = [];

    // Buffers for the search for areas around a character. They are not static, since they would then keep the match in memory after its end.
    internal readonly Collider[] AreaColliders = new Collider[16];
    internal readonly List<BaseArea> MetAreas = [];

    /// <summary>Data of the map; null in a match without a scene.</summary>
    public MapDataHolder? MapData { get; private set; }

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        MapData = MapDataHolder.Instance.Live();
        if (MapData is null) return;
        InitAreas(MapData.Areas);
        foreach (MonsterGenerator generator in MapData.MonsterGenerators) generator.Init(engine);
        foreach (RunesGenerator point in MapData.RunesGenerators) point.Init(engine);
        InitMovingObjects(MapData.MovingObjects);
        InitBattleBuffs(engine);
        foreach (BaseMapEvent mapEvent in MapData.MapEvents) mapEvent.Init(engine);
    }

    public override void OnUpdate(VFixedPoint dt)
    {
        if (MapData is null) return;
        // Updating an area, generator or event may add others to its list: hence the index loops.
        for (int i = 0; i < MapData.Areas.Count; i++) MapData.Areas[i]?.Tick(dt);
        for (int i = 0; i < MapData.MonsterGenerators.Count; i++)
        {
            if (MapData.MonsterGenerators[i] is { IsEnable: true } generator) generator.Tick(dt);
        }
        for (int i = 0; i < MapData.RunesGenerators.Count; i++) MapData.RunesGenerators[i]?.Tick(dt);
        for (int i = 0; i < MapData.MapEvents.Count; i++) MapData.MapEvents[i]?.Tick(dt);
    }

    public override void OnUpdateLate(VFixedPoint dt)
    {
        for (int i = 0; i < MapData?.MovingObjects.Count; i++) MapData.MovingObjects[i]?.OnTick(dt);
    }

    public override void OnDestroy()
    {
        for (int i = 0; i < MapData?.MonsterGenerators.Count; i++) MapData.MonsterGenerators[i].OnDestroy();
    }

    public Rect GetSceneRange() => MapData?.MapRange ?? default;

    /// <summary>
    /// Returns the area on a scene object; null for none. An area that the map does not list is added on the first call, but not initialised.
    /// </summary>
    public BaseArea? GetArea(SceneObject sceneObject)
    {
        if (areaMap.TryGetValue(sceneObject, out var known)) return known;
        if (sceneObject.Get<BaseArea>() is not { } area) return null;
        areaMap.Add(sceneObject, area);
        MapData?.Areas.Add(area);
        return area;
    }

    public BaseArea? GetAreaById(uint id)
    {
        for (int i = 0; i < MapData?.Areas.Count; i++)
        {
            if (MapData.Areas[i]?.AreaID == id) return MapData.Areas[i];
        }
        return null;
    }

    public MonsterGenerator? GetMonsterGenerator(uint id)
    {
        for (int i = 0; i < MapData?.MonsterGenerators.Count; i++)
        {
            if (MapData.MonsterGenerators[i]?.Id == id) return MapData.MonsterGenerators[i];
        }
        return null;
    }

    /// <summary>Returns the moving object on a scene object or on its parent, as for a platform's collider; null for none.</summary>
    public MovingObject? GetMoveObject(SceneObject? sceneObject)
    {
        if (sceneObject is not { Tag: MoveObjectTag }) sceneObject = sceneObject?.Placement.Parent?.Object;
        return sceneObject is { Tag: MoveObjectTag } ? moveObjectMap.GetValueOrDefault(sceneObject) : null;
    }

    /// <summary>Returns the physics entity to which a scene object belongs, such as a character's body; null for none.</summary>
    public IPhysicsEntity? GetPhysicsEntity(SceneObject? sceneObject) =>
        sceneObject is null ? null : allPhysicsEntities.GetValueOrDefault(sceneObject);

    public void AddPhysicsEntity(SceneObject? sceneObject, IPhysicsEntity entity)
    {
        if (sceneObject is not null) allPhysicsEntities[sceneObject] = entity;
    }

    public void RemovePhysicsEntity(SceneObject? sceneObject)
    {
        if (sceneObject is not null) allPhysicsEntities.Remove(sceneObject);
    }

    void InitAreas(List<BaseArea> areas)
    {
        for (int i = 0; i < areas.Count; i++)
        {
            if (areas[i].Live() is not { } area) MDebug.LogError($"MapData Areas[{i}] is null!!");
            else if (!areaMap.TryAdd(area.Object, area)) MDebug.LogError($"MapData Areas[{i}] is duplicate!!");
            else
            {
                area.Object.Tag = AreaTag;
                area.Init(Engine);
            }
        }
    }

    void InitMovingObjects(List<MovingObject> objects)
    {
        foreach (MovingObject? moving in objects)
        {
            if (moving.Live() is null) continue;
            moving!.Object.Tag = MoveObjectTag;
            moveObjectMap[moving.Object] = moving;
        }
    }
}
