using Engine.Physics;
using Pellmar;

namespace DravGame.Physics;

/// <summary>
/// Component on the collider object of a character, which moves along with the character in every logic frame. <see cref="SceneDataMgr.GetPhysicsEntity"/>
/// finds it for a collider that a ray has hit.
/// </summary>
public sealed class ScenePhysicsEntity : SceneComponent, IPhysicsEntity, ITriggerWatcher
{
    enum CollisionState { NO_COLLISION, ON_TRIGGER_ENTER, ON_TRIGGER_STAY, ON_TRIGGER_LEAVE }

    int ownerCharacterIndex = -1;
    CollisionState state;

    /// <summary>Whether the body turns with its character. Round bodies need not, since they are the same from all sides.</summary>
    bool needRotation;

    public Character? Owner => BattleEngine.Current?.GetCharacter(ownerCharacterIndex);

    /// <summary>Creates the body of a character. Null when the character has no body, or when the template is missing.</summary>
    public static IPhysicsEntity? CreatePhysicsEntity(Character owner, string physicsEntity)
    {
        if (string.IsNullOrEmpty(physicsEntity)) return null;
        var body = TemplateHelper.InstantiateAndReset(physicsEntity, MapDataPresentation.Instance.RootPhysics.Live()?.Placement);
        if (body is null) return null;
        if (body.Get<ScenePhysicsEntity>() is not { } entity)
        {
            MDebug.LogError($"{physicsEntity} has no {nameof(ScenePhysicsEntity)}");
            body.Destroy();
            return null;
        }
        entity.ownerCharacterIndex = owner.CharacterIndex;
        BattleEngine.Current?.Scene.AddPhysicsEntity(body, entity);
        return entity;
    }

    public override void OnCreated() => needRotation = Object.Get<BoxCollider>() is not null;

    public void UpdateCollisionState() => state = state switch
    {
        CollisionState.ON_TRIGGER_ENTER => CollisionState.ON_TRIGGER_STAY,
        CollisionState.ON_TRIGGER_LEAVE => CollisionState.NO_COLLISION,
        _ => state,
    };

    public void OnTriggerEntered(Collider other)
    {
        if (other.Object.Get<IPhysicsEntity>() is not null) state = CollisionState.ON_TRIGGER_ENTER;
    }

    public void OnTriggerLeft(Collider other) => state = CollisionState.ON_TRIGGER_LEAVE;

    public void DestroySelf()
    {
        if (IsDestroyed) return;
        Object.Destroy();
        BattleEngine.Current?.Scene.RemovePhysicsEntity(Object);
    }

    public void SetPosition(VInt3 pos) => Placement.Position = pos.vec3;

    public void SetRotation(VInt3 faceDirection)
    {
        VInt3 flat = faceDirection.SetV3Y(VFixedPoint.Zero);
        if (needRotation && flat != VInt3.zero) Placement.Rotation = Quat.Look(flat.vec3);
    }

    public void SetEnable(bool enable) => Object.Active = enable;
    public bool HasCollider(Collider? collider) => collider is not null && collider.Object == Object;
}
