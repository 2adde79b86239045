using System.Collections.Generic;
using DravGame.Physics;
using Engine.Physics;

namespace DravGame;

// The logic frame of a character, and the operations that its AI queues for it.
public partial class Character
{
    const float AreaProbe = 100;
    static readonly VFixedPoint deadlyDepth = VFixedPoint.Create(-10);

    readonly List<BaseArea> affectAreas = [];

    /// <summary>Operations that the AI has queued for the next frame, as copies from the pool.</summary>
    readonly List<PlayerOper> localOperList = [];

    /// <summary>Seconds until the character dies by itself; 0 for never.</summary>
    public VFixedPoint LifeTime;

    /// <param name="operList">Operations of the player in this frame; null for characters without a player.</param>
    public virtual void Update(VFixedPoint dt, List<PlayerOper>? operList)
    {
        if (IsSleep && Alive) return;
        UpdateMainBodyNew(dt, IsStatsActive(CharacterStateType.Charm) ? null : operList);
        RecycleLocalOpers();
        InternalChangeHP(Info[CharacterPropertyType.HPR] * dt);
        if (IsOutOfBattle) InternalChangeHP(Info[CharacterPropertyType.HPRWhenOutOfBattle] * dt);
        Info.Energy += Info[CharacterPropertyType.EnergyRecover] * dt;
        UpdateAffectActors(dt);
        if (LifeTime <= VFixedPoint.Zero) return;
        LifeTime -= dt;
        if (LifeTime <= VFixedPoint.Zero) Die(this, null, DieType.normal);
    }

    public virtual void UpdateMainBodyNew(VFixedPoint dt, List<PlayerOper>? operList)
    {
        if (IsSleep) return;
        HandleOper(operList is { Count: > 0 } ? operList : localOperList);
        if (Alive && Info.Define.IsCanMove && (Type is CharacterType.Player or CharacterType.Monster)) UpdateAreas();
        UpdateComponents(dt);
        UpdateStates(dt);
        if (Alive && Position.y < deadlyDepth) Die(this, null, DieType.fall);
        SyncPhysics();
    }

    /// <summary>Does nothing, since characters walk only by operations. Scripts may call it.</summary>
    public void MoveTo(VInt3 moveDir) { }

    /// <summary>Ends the walk and all casts of a living character at once, when an AI takes over from its player or the reverse.</summary>
    public void LetGo()
    {
        if (!Alive) return;
        RecycleLocalOpers();
        MoveComp.EnqueueMoveOperation(FaceDirection, false);
        SkillComp.StopAllSkills();
        SkillComp.ClearCach();
    }

    /// <summary>Queues a copy of an operation for the character's next frame. Operations of the player in that frame replace all queued ones.</summary>
    public void LocalOper(PlayerOper oper)
    {
        PlayerOper copy = CommonPoolManager.Instance.PlayerOperPool.Spawn();
        copy.CopyFrom(oper);
        localOperList.Add(copy);
    }

    public void LocalMovementOper(MovementOper movement) => LocalOper(movement, null);
    public void LocalWeaponOper(WeaponOper weapon) => LocalOper(null, weapon);

    /// <summary>Called for every input on a skill button. The character then stops operating a switch.</summary>
    public void OnHandleWeaponOper(WeaponOper weaponOper) => EndOccupyTrigger();

    void LocalOper(MovementOper? movement, WeaponOper? weapon)
    {
        PlayerOper copy = CommonPoolManager.Instance.PlayerOperPool.Spawn();
        copy.Index = PlayerIndex;
        copy.MovementOper = movement;
        copy.WeaponOper = weapon;
        copy.OutboundCommand = null;
        localOperList.Add(copy);
    }

    void HandleOper(List<PlayerOper> opers)
    {
        SkillComp.HandleOper(opers);
        MoveComp.HandleOper(opers);
        FaceDirComp.HandleOper(opers);
    }

    void UpdateComponents(VFixedPoint dt)
    {
        SkillComp.Update(dt);
        MoveComp.Update(dt);
        FaceDirComp.Update(dt);
        if (Engine.RunWithScene) FacadeComp.CallSafely(static (facade, dt) => facade.Update(dt), dt);
        OutOfBattleCheckComp?.Update(dt);
        DyingComp?.Update(dt);
    }

    /// <summary>Enters the map areas in which the character newly stands, in the order in which physics finds them. Leaves the others, newest first.</summary>
    void UpdateAreas()
    {
        (Collider[] colliders, List<BaseArea> areas) = (Engine.Scene.AreaColliders, Engine.Scene.MetAreas);
        int count = ScenePhysicsManager.PointCastNonAlloc(AreaCheckPos.vec3, colliders, AreaProbe, LayerManager.Mask.AllAreas, true);
        areas.Clear();
        for (int i = 0; i < count; i++)
        {
            if (Engine.Scene.GetArea(colliders[i].Object) is not { } area) continue;
            if (!affectAreas.Contains(area))
            {
                affectAreas.Add(area);
                area.Enter(this);
            }
            else if (!area.CharacterList.Contains(this))
            {
                // The map area dropped the character when it died, but the character was revived on the same spot and must enter again.
                area.Exit(this);
                area.Enter(this);
            }
            areas.Add(area);
        }
        for (int i = affectAreas.Count - 1; i >= 0; i--)
        {
            BaseArea area = affectAreas[i];
            if (areas.Contains(area)) continue;
            area.Exit(this);
            affectAreas.RemoveAt(i);
        }
    }

    /// <summary>Leaves all map areas when the character is removed. Some areas keep the dead, but none may keep a removed character.</summary>
    void LeaveAreas()
    {
        for (int i = affectAreas.Count - 1; i >= 0; i--) affectAreas[i].Live()?.Exit(this);
        affectAreas.Clear();
    }

    void SyncPhysics()
    {
        if (PhysicsEntity is not { } body) return;
        body.SetPosition(Position);
        body.SetRotation(FaceDirection);
        body.UpdateCollisionState();
    }

    void RecycleLocalOpers()
    {
        for (int i = 0; i < localOperList.Count; i++) CommonPoolManager.Instance.PlayerOperPool.Recycle(localOperList[i]);
        localOperList.Clear();
    }
}
