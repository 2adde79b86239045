using System;
using DravGame.Skill;
using Engine.Physics;

namespace DravGame;

/// <summary>
/// Aim calculator for straight shots: at the eyes of the locked target, else level in the direction of the stick. Also rates the aim: the nearer it is to the
/// middle of the target, the nearer the shot is to the head.
/// </summary>
public sealed class StraightAimAssistCalculator : TrajectoryCalculator
{
    /// <summary>Factor by which the angle for a head shot is wider while the weapon is locked on the target's head.</summary>
    static readonly VFixedPoint lockShotHeadModule = VFixedPoint.Create(3);

    /// <summary>Returned as the sine of the allowed angle for a target at distance 0. It exceeds every sine, so that every aim hits.</summary>
    static readonly VFixedPoint anyAim = VFixedPoint.Create(999);

    /// <summary>Returns the ground above or below a place; the place itself where there is no ground.</summary>
    public static VInt3 CalcGroundArrowPosition(VInt3 pos)
    {
        Vec3 sky = pos.vec3 with { Y = 1000 };
        return Rays.Below(sky, float.PositiveInfinity, LayerManager.Mask.AllBlockPhysics, out RayHit ground)
            ? pos.SetV3Y(VFixedPoint.Create(ground.Point.Y))
            : pos;
    }

    protected override void Calculate(Character owner, SkillCondition cond, VInt3 joystickVector, int inputType, bool isLockHeadShot,
        Result result, EUseType useType)
    {
        result.HitPhysicsCollider = null;
        result.ValidOperation = true;
        if (useType == EUseType.UI) CalcGroundArrowPositionUi(owner, result);
        if (result.LockedTarget is { } locked)
        {
            VInt3 way = locked.Chara.EyePos - owner.EyePos;
            // A target in the owner's own place leaves a vector too short to have a direction: it could point into the sky.
            result.MainVector = way.magnitude < LeastWay ? result.VectorXzNormalize * LeastWay : way;
            CalcLockedTargetValue(owner, cond, locked, isLockHeadShot, result);
            return;
        }
        if (result.HiddenTarget is { } hidden) CalcHiddenTargetValue(owner, cond, hidden, result);
        VInt3 eye = owner.EyePos, aimPoint = owner.Position + result.VectorNormalize * result.VectorLength;
        CalcBulletHitPosition(owner, cond, aimPoint.SetV3Y(eye.y) - eye, eye, result);
    }

    /// <summary>
    /// Points the aiming arrow on the ground in the direction of the stick. While the stick rests, the arrow points where the aiming hero's model faces.
    /// </summary>
    static void CalcGroundArrowPositionUi(Character owner, Result result)
    {
        VInt3 direction = result.VectorXzNormalize;
        if (direction == VInt3.zero && owner.Actor.Live() is { } actor)
            direction = new VInt3(actor.Placement.Forward).NormalizeXZ();
        result.GroundArrowOffsetUI = direction;
    }

    static void CalcLockedTargetValue(Character owner, SkillCondition cond, in AimingTarget target, bool isLockHeadShot, Result result)
    {
        result.ErrorAngle = ErrorAngle(target);
        if (owner.GetBuffState<HeadShotState>(CharacterStateType.HeadShot) is { IsActive: true } sure && sure.SkillID == cond.SkillID)
        {
            result.Error = VFixedPoint.Zero;
            return;
        }
        VFixedPoint body = BodySine(cond, target.Chara, target.Distance), head = HeadSine(target.Chara, body);
        if (owner.GetBuffState<EasyHeadShotState>(CharacterStateType.EasyHeadShot) is { IsActive: true } easy
            && CalculatorUtility.GetHeightDifferenceToTarget(owner, target.Chara) >= easy.Height) head *= easy.Scale;
        if (isLockHeadShot) head *= lockShotHeadModule;
        head = CalculatorUtility.GetEnhancedHeadShotAngleSine(cond, head, body);
        result.Error = Error(target.AimValue, head, body);
    }

    static void CalcHiddenTargetValue(Character owner, SkillCondition cond, in AimingTarget target, Result result)
    {
        VFixedPoint distance = (target.Chara.EyePos - owner.EyePos).SetV3Y(VFixedPoint.Zero).magnitude;
        if (distance <= VFixedPoint.Zero)
        {
            result.Error = VFixedPoint.Zero;
            return;
        }
        VFixedPoint body = BodySine(cond, target.Chara, distance);
        result.Error = Error(target.AimValue, HeadSine(target.Chara, body), body);
        result.ErrorAngle = ErrorAngle(target);
    }

    /// <summary>Returns the sine of the angle by which an aim may be off and still hit the body. The aim assist widens this angle.</summary>
    static VFixedPoint BodySine(SkillCondition cond, Character target, VFixedPoint distance)
    {
        if (distance <= VFixedPoint.Zero) return anyAim;
        VFixedPoint radius = target.Info.BodyRadius, strength = cond.TargetSelection!.AssistStrength + VFixedPoint.One;
        VFixedPoint assisted = FMath.Min(CalculatorUtility.GetSkillMaxAssistAngleSin(cond), strength * radius / distance);
        return FMath.Max(radius / distance, assisted);
    }

    static VFixedPoint HeadSine(Character target, VFixedPoint bodySine) => bodySine * target.Info.HeadRadius / target.Info.BodyRadius;

    static VFixedPoint Error(VFixedPoint aim, VFixedPoint head, VFixedPoint body)
    {
        if (aim <= head) return VFixedPoint.Zero;
        VFixedPoint all = VFixedPoint.Create(100);
        return aim > body ? all : all * (aim - head) / (body - head);
    }

    static float ErrorAngle(in AimingTarget target)
    {
        float sinSquare = Math.Clamp(target.SinSqrt.ToFloat, -1, 1);
        float angle = (float)ExactMath.Asin(MathF.Sqrt(MathF.Abs(sinSquare)));
        return sinSquare < 0 ? -angle : angle;
    }
}
