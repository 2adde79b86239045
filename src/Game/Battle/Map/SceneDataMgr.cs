using DravGame.Physics;

namespace DravGame;

/// <summary>What stands in the scene of a match and takes part in it.</summary>
public partial class SceneDataMgr : BattleSystemBase
{
    public MovingObject? GetMoveObject(SceneObject? sceneObject) => null;
    public BaseArea? GetArea(SceneObject sceneObject) => null;
    public BaseArea? GetAreaById(uint id) => null;
    public void AddPhysicsEntity(SceneObject sceneObject, IPhysicsEntity entity) { }
    public void RemovePhysicsEntity(SceneObject sceneObject) { }
    public IPhysicsEntity? GetPhysicsEntity(SceneObject? sceneObject) => null;
}
