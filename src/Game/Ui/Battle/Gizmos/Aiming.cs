using DravGame.Skill;
using Engine.Physics;

namespace DravGame;

/// <summary>What every gizmo goes by: whose skill is aimed, with which stick, and what that comes to.</summary>
public readonly record struct Aiming(Character Hero, SkillCondition Skill, WeaponJoystick Stick, TrajectoryCalculator.Result Result, CharacterActor Actor)
{
    /// <summary>Higher than all that stands on a map.</summary>
    const float Sky = 25;

    /// <summary>Null when any of these is missing.</summary>
    public static Aiming? Of(Character? hero, int slot, TrajectoryCalculator.Result? result) =>
        hero?.GetSkillBySlot(slot) is { } skill && result is not null && hero.Actor.Live() is { } actor
        && DravUIManager.Instance.m_BattleMainUI.Live()?.GetWeaponJoystick(slot).Live() is { } stick
            ? new Aiming(hero, skill, stick, result, actor) : null;

    /// <summary>The finger is on the stick.</summary>
    public bool IsHeld => Stick.State != WorldJoystick.StateEnum.Idle && Hero.Alive;

    /// <summary>The finger is on the stick, and far enough out to aim.</summary>
    public bool IsAimed => Stick.State == WorldJoystick.StateEnum.PerfectDragging && Hero.Alive;

    public Vec3 Feet => Actor.Placement.Position;

    /// <summary>Height above the ground of marks that lie on it.</summary>
    public float Height => WeaponGizmo.GetSkillGizmoYOffset(Skill);

    public Vec3 Anchor => Feet + Vec3.Up * Height;

    /// <summary>Where the skill goes.</summary>
    public Vec3 Way => Result.MainVector.vec3;

    /// <summary>From the hero to the aimed spot, which is never out of reach.</summary>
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

    /// <summary>On the ground at the aimed spot, or below the place where a thrown thing ends.</summary>
    public Vec3 Spot
    {
        get
        {
            Vec3 end = Feet + (IsThrown ? ThrownWay : Offset), from = IsThrown ? end : end + Vec3.Up * Sky;
            return Rays.Nearest(from, -Vec3.Up, 2 * Sky, LayerManager.Mask.AllBlockPhysics, out RayHit ground)
                ? ground.Point + Vec3.Up * Height : end + Vec3.Up * Height;
        }
    }

    /// <summary>From the hero to just before what a thrown thing strikes.</summary>
    Vec3 ThrownWay => (Result.TrajectoryPoints[System.Math.Max(Result.TrajectoryPointCount - 1, 0)] - Hero.Position).vec3
        + (Result.HitPhysicsCollider?.Normal ?? Vec3.Zero) * 0.1f;

    /// <summary>The body of the one that the aim has locked on.</summary>
    public CharacterActor? Target => Result.LockedChar?.Actor.Live();

    public bool IsReloading => Hero.AnimComp.AnimCtrl?.GetBool((int)ANIM_PARAM.IsReload) == true;
}
