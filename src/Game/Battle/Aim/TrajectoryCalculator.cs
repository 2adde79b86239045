using DravGame.Skill;
using Engine.Physics;

namespace DravGame;

/// <summary>
/// Computes where a skill is aimed: on whom the aim assist locks, and where the shot, throw or leap goes. Each skill has its own calculator. The match uses it
/// while the skill attacks, the screen for a preview. Both get the same result, unless the caller asks for one that knows nothing of hidden characters.
/// </summary>
public abstract partial class TrajectoryCalculator
{
    /// <summary>Purpose for which a skill's aim is computed: the preview on the screen, or the attack in the match.</summary>
    public enum EUseType { UI, Firing }

    /// <summary>Whether shots can also hit characters whom the shooter cannot see.</summary>
    public static readonly bool IsBlindShot = true;

    /// <summary>Height above the ground, in units of the world, of the point at which skills that start at the character are aimed.</summary>
    public static readonly VFixedPoint FrontSightHeight = VFixedPoint.One;

    /// <summary>Length, in units of the world, below which the vector of a shot has no direction of its own.</summary>
    protected static readonly VFixedPoint LeastWay = VFixedPoint.Create(0.1f);

    /// <param name="inputType">Phase of the stick, as a value of <see cref="InputType"/>.</param>
    public void CalculateResult(Character owner, SkillCondition cond, VInt3 joystickVector, int inputType, bool isLockHeadShot,
        Result result, EUseType useType)
    {
        result.ResetError();
        result.ResetLockChar();
        var row = cond.TargetSelection!;
        if (result.AimsAtSpot) result.HeightReferenceTarget = null;
        else if (row.SelectType != SkillCondition.SmartLock && (row.OpenAssistSystem || row.HeightAssist))
            CalcAssistResult(owner, cond, joystickVector, result);
        if (result.IsPreview) result.ForgetHidden();
        Calculate(owner, cond, joystickVector, inputType, isLockHeadShot, result, useType);
    }

    /// <summary>Finds what a shot will hit, as far as the player can know: characters who are not shown do not stop the ray.</summary>
    public static bool FindVisibleHit(BattleEngine engine, Vec3 from, Vec3 along, float length, out RayHit hit)
    {
        if (!Rays.Nearest(from, along, length, LayerManager.Mask.AllBlockBullet, out hit)) return false;
        if (engine.Scene.GetPhysicsEntity(hit.Collider.Object)?.Owner is not { } body || body.Actor.Live() is { IsVisible: true }) return true;
        // The search goes on from inside the hidden body, since a ray does not meet what it begins in.
        float passed = hit.Distance + Character.Epsilon.ToFloat;
        bool isHit = FindVisibleHit(engine, from + along.Normalized * passed, along, length - passed, out hit);
        hit.Distance += passed;
        return isHit;
    }

    /// <summary>True when the skill can be used where the stick points. Most skills can be used anywhere.</summary>
    public virtual bool Allows(Character owner, VInt3 joystickVector) => true;

    /// <summary>Forgets the locked target that a calculator may keep from one aim to the next.</summary>
    public virtual void ClearCach(EUseType useType) { }

    protected abstract void Calculate(Character owner, SkillCondition cond, VInt3 joystickVector, int inputType, bool isLockHeadShot,
        Result result, EUseType useType);

    /// <summary>True when the target is near enough for the skill and nothing stands in between.</summary>
    protected static bool CanAimSkillTarget(Character owner, Character target, SkillCondition cond) =>
        owner.Engine.CalcCanCharacterAimAnother(owner, target, Reach(cond), PassesWalls(owner, cond));

    /// <summary>
    /// Sets the result to a shot from the eye, as far as the skill reaches or up to what it hits. With a hidden target in the line of fire, walls are ignored.
    /// </summary>
    protected static void CalcBulletHitPosition(Character owner, SkillCondition cond, VInt3 aimVector, VInt3 eyePos, Result result)
    {
        VInt3 shot = result.MainVector = aimVector.Normalize() * cond.Info.MaxRange;
        result.HitPhysicsCollider = null;
        if (result.HiddenTarget is not null || PassesWalls(owner, cond)) return;
        Vec3 eye = eyePos.vec3, along = shot.vec3;
        float length = shot.magnitude.ToFloat;
        if (!(result.IsPreview ? FindVisibleHit(owner.Engine, eye, along, length, out RayHit hit)
            : Rays.Nearest(eye, along, length, LayerManager.Mask.AllBlockBullet, out hit))) return;
        VInt3 way = new VInt3(hit.Point) - eyePos;
        // A hit right in front of the eye leaves a vector too short to have a direction.
        result.MainVector = way.magnitude < LeastWay ? shot.Normalize() * LeastWay : way;
        result.HitPhysicsCollider = hit;
    }

    /// <summary>Returns the vector to the locked target, else the vector in which the stick points.</summary>
    protected static VInt3 WayToTarget(Character owner, VInt3 joystickVector, Result result) =>
        result.LockedChar is { } target ? target.Position - owner.Position : joystickVector;

    static VFixedPoint Reach(SkillCondition cond) =>
        cond.SelectType == SkillCondition.PressOnly ? cond.TargetSelection!.AssistStrength : cond.Info.MaxRange;

    static bool PassesWalls(Character owner, SkillCondition cond) =>
        owner.GetBuffState<ThroughWallState>(CharacterStateType.ThroughWall) is { IsActive: true } state && state.SkillID == cond.SkillID;
}
