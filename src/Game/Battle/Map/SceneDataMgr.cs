using System.Collections.Generic;
using DravGame.Physics;

namespace DravGame;

/// <summary>What stands in the scene of a match and takes part in it.</summary>
public partial class SceneDataMgr : BattleSystemBase
{
    readonly Dictionary<SceneObject, IPhysicsEntity> physicsEntities = [];

    public MovingObject? GetMoveObject(SceneObject? sceneObject) => null;
    public BaseArea? GetArea(SceneObject sceneObject) => null;
    public BaseArea? GetAreaById(uint id) => null;

    public void AddPhysicsEntity(SceneObject? sceneObject, IPhysicsEntity entity)
    {
        if (sceneObject is not null) physicsEntities[sceneObject] = entity;
    }

    public void RemovePhysicsEntity(SceneObject? sceneObject)
    {
        if (sceneObject is not null) physicsEntities.Remove(sceneObject);
    }

    /// <summary>Whose body a ray has hit.</summary>
    public IPhysicsEntity? GetPhysicsEntity(SceneObject? sceneObject) =>
        sceneObject is null ? null : physicsEntities.GetValueOrDefault(sceneObject);
}
