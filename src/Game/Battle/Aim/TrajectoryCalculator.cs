using DravGame.Skill;
using Engine.Physics;

namespace DravGame;

/// <summary>
/// Works out where a skill's stick aims: whom the aim assistance locks on, and where the shot, the throw or the leap goes.
/// Each skill has its own. The match asks it while the skill attacks, the screen for its preview; both get the same answer.
/// </summary>
public abstract partial class TrajectoryCalculator
{
    /// <summary>Who asks: the preview on the screen, or the match.</summary>
    public enum EUseType { UI, Firing }

    /// <summary>Who cannot be seen can be hit nonetheless.</summary>
    public static readonly bool IsBlindShot = true;

    /// <summary>Height of the front sight above the ground.</summary>
    public static readonly VFixedPoint FrontSightHeight = VFixedPoint.One;

    static readonly VFixedPoint leastWay = VFixedPoint.Create(0.1f);

    /// <param name="inputType">An <see cref="InputType"/>.</param>
    public void CalculateResult(Character owner, SkillCondition cond, VInt3 joystickVector, int inputType, bool isLockHeadShot,
        Result result, EUseType useType)
    {
        result.ResetError();
        result.ResetLockChar();
        var row = cond.TargetSelection!;
        if (result.AimsAtSpot) result.HeightReferenceTarget = null;
        else if (row.SelectType != SkillCondition.SmartLock && (row.OpenAssistSystem || row.HeightAssist))
            CalcAssistResult(owner, cond, joystickVector, result);
        Calculate(owner, cond, joystickVector, inputType, isLockHeadShot, result, useType);
    }

    /// <summary>Forgets what it kept from one aim to the next.</summary>
    public virtual void ClearCach(EUseType useType) { }

    protected abstract void Calculate(Character owner, SkillCondition cond, VInt3 joystickVector, int inputType, bool isLockHeadShot,
        Result result, EUseType useType);

    /// <summary>True when the target is near enough and nothing stands in between.</summary>
    protected static bool CanAimSkillTarget(Character owner, Character target, SkillCondition cond) =>
        owner.Engine.CalcCanCharacterAimAnother(owner, target, Reach(cond), PassesWalls(owner, cond));

    /// <summary>A shot from the eye as far as the skill reaches, or to what it hits. A hidden target in its way stands before all walls.</summary>
    protected static void CalcBulletHitPosition(Character owner, SkillCondition cond, VInt3 aimVector, VInt3 eyePos, Result result)
    {
        VInt3 shot = result.MainVector = aimVector.Normalize() * cond.Info.MaxRange;
        result.HitPhysicsCollider = null;
        if (result.HiddenTarget is not null || PassesWalls(owner, cond)
            || !Rays.Nearest(eyePos.vec3, shot.vec3, shot.magnitude.ToFloat, LayerManager.Mask.AllBlockBullet, out RayHit hit)) return;
        VInt3 way = new VInt3(hit.Point) - eyePos;
        // Whoever stands before the muzzle leaves no way that has a direction.
        result.MainVector = way.magnitude < leastWay ? shot.Normalize() * leastWay : way;
        result.HitPhysicsCollider = hit;
    }

    /// <summary>Where the aim goes: to whom it has locked on, else where the stick points.</summary>
    protected static VInt3 WayToTarget(Character owner, VInt3 joystickVector, Result result) =>
        result.LockedChar is { } target ? target.Position - owner.Position : joystickVector;

    static VFixedPoint Reach(SkillCondition cond) =>
        cond.SelectType == SkillCondition.PressOnly ? cond.TargetSelection!.AssistStrength : cond.Info.MaxRange;

    static bool PassesWalls(Character owner, SkillCondition cond) =>
        owner.GetBuffState<ThroughWallState>(CharacterStateType.ThroughWall) is { IsActive: true } state && state.SkillID == cond.SkillID;
}
