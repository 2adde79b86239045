using Engine.Physics;

namespace DravGame.Physics;

/// <summary>The body of a character in the scene, which physics queries hit.</summary>
public interface IPhysicsEntity
{
    Character? Owner { get; }
    void UpdateCollisionState();
    void DestroySelf();
    void SetPosition(VInt3 pos);
    void SetRotation(VInt3 faceDirection);
    void SetEnable(bool enable);
    bool HasCollider(Collider? collider);
}
