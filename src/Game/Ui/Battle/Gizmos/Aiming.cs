using DravGame.Skill;
using Engine.Physics;

namespace DravGame;

/// <summary>Data that all aiming gizmos use: the hero, the skill that is aimed, its stick, the result of aiming, and the hero's model.</summary>
public readonly record struct Aiming(Character Hero, SkillCondition Skill, WeaponJoystick Stick, TrajectoryCalculator.Result Result, CharacterActor Actor)
{
    /// <summary>Height above the aimed spot from which the ground is searched downward, in world units. No object on a map is higher.</summary>
    const float Sky = 25;

    /// <summary>Collects the aiming data for the skill in a slot. Null if any part of the data is missing.</summary>
    public static Aiming? Of(Character? hero, int slot, TrajectoryCalculator.Result? result) =>
        hero?.GetSkillBySlot(slot) is { } skill && result is not null && hero.Actor.Live() is { } actor
        && DravUIManager.Instance.m_BattleMainUI.Live()?.GetWeaponJoystick(slot).Live() is { } stick
            ? new Aiming(hero, skill, stick, result, actor) : null;

    /// <summary>Whether the player holds the skill's stick, and the hero is alive.</summary>
    public bool IsHeld => State != WorldJoystick.StateEnum.Idle && Hero.Alive;

    /// <summary>Whether the skill's stick is held far enough out to aim, and the hero is alive.</summary>
    public bool IsAimed => State == WorldJoystick.StateEnum.PerfectDragging && Hero.Alive;

    WorldJoystick.StateEnum State => Stick.IsStriking ? WorldJoystick.StateEnum.PerfectDragging : Stick.State;

    public Vec3 Feet => Actor.Placement.Position;

    /// <summary>Height above the ground at which aiming marks lie, in world units.</summary>
    public float Height => WeaponGizmo.GetSkillGizmoYOffset(Skill);

    public Vec3 Anchor => Feet + Vec3.Up * Height;

    /// <summary>Vector from the hero along which the skill is aimed.</summary>
    public Vec3 Way => Result.MainVector.vec3;

    /// <summary>Vector from the hero to the aimed spot, no longer than the skill's reach.</summary>
    public Vec3 Offset
    {
        get
        {
            Vec3 way = Way;
            float length = way.Length, most = Skill.Info.AimMaxLimit.ToFloat;
            return length > most ? way * (most / length) : way;
        }
    }

    public bool IsThrown => Skill.Define.ProjectileId >= 1 || Skill.SelectType == SkillCondition.Throw;

    /// <summary>The aimed spot on the ground. For a throw, the ground below the point where the thrown object ends.</summary>
    public Vec3 Spot
    {
        get
        {
            Vec3 end = Feet + (IsThrown ? ThrownWay : Offset), from = IsThrown ? end : end + Vec3.Up * Sky;
            return Rays.Below(from, 2 * Sky, LayerManager.Mask.AllBlockPhysics, out RayHit ground)
                ? ground.Point + Vec3.Up * Height : end + Vec3.Up * Height;
        }
    }

    /// <summary>Vector from the hero to where a thrown object ends, moved 0.1 world units away from the surface that the object hits.</summary>
    Vec3 ThrownWay => (Result.TrajectoryPoints[System.Math.Max(Result.TrajectoryPointCount - 1, 0)] - Hero.Position).vec3
        + (Result.HitPhysicsCollider?.Normal ?? Vec3.Zero) * 0.1f;

    /// <summary>Model of the character on which the aim has locked; null if there is none.</summary>
    public CharacterActor? Target => Result.LockedChar?.Actor.Live();

    public bool IsReloading => Hero.AnimComp.AnimCtrl?.GetBool((int)ANIM_PARAM.IsReload) == true;
}
