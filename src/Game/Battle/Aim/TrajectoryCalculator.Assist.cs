using DravGame.Skill;

namespace DravGame;

// Chooses the characters on whom the aim assist locks.
public abstract partial class TrajectoryCalculator
{
    static void CalcAssistResult(Character owner, SkillCondition cond, VInt3 joystickVector, Result result)
    {
        HandleJoystickVector(owner, cond, joystickVector, result);
        CalcLockedAndHiddenTarget(owner, cond, result);
        var row = cond.TargetSelection!;
        result.HeightReferenceTarget = row.HeightAssist ? result.LockedTarget ?? result.HiddenTarget : null;
        if (!row.OpenAssistSystem) result.ResetLockChar();
    }

    static void HandleJoystickVector(Character owner, SkillCondition cond, VInt3 joystickVector, Result result)
    {
        VInt3 aim = owner.CorrectJoystickDir(joystickVector, cond.Slot);
        result.VectorNormalize = aim.Normalize();
        result.VectorXzNormalize = aim.NormalizeXZ();
        result.VectorLength = FMath.Clamp(aim.magnitude, VFixedPoint.Zero, cond.Info.AimMaxLimit);
    }

    /// <summary>
    /// Finds the target to lock on: the better one of the best to the right of the aim and the best to its left. Finds the best hidden target separately.
    /// </summary>
    static void CalcLockedAndHiddenTarget(Character owner, SkillCondition cond, Result result)
    {
        AimingTarget? right = null, left = null, hidden = null;
        var forced = owner.GetBuffState<ForceLockTargetState>(CharacterStateType.ForceLockTarget) is { IsActive: true } state
            ? state.lockedTarget : null;
        VFixedPoint widest = forced is null
            ? CalculatorUtility.GetSkillMaxAssistAngleSinSquare(cond)
            : CalculatorUtility.Get360DegreeMaxAssistAngleSinSquare();
        var candidate = forced ?? owner.Engine.GetBegin(CharacterType.All);
        for (; candidate is not null; candidate = forced is null ? candidate.NextCharacter : null)
        {
            if (!candidate.IsLiving || !cond.CheckAffectType(owner, candidate)) continue;
            bool isVisible = candidate.IsExposedToCamp(owner.Camp) && candidate.CanBeAimmedBy(owner);
            // Objects that skills left on the ground rank below heroes, and there may be many of them: they are skipped early.
            if (isVisible && IsOutranked(candidate, right) && IsOutranked(candidate, left)) continue;
            if (CheckCharacterForAimAssist(owner, candidate, cond, result.VectorXzNormalize, widest, isVisible) is not { } target) continue;
            ref AimingTarget? best = ref right;
            if (!target.IsCanSeeAndAim) best = ref hidden;
            else if (target.SinSqrt < VFixedPoint.Zero) best = ref left;
            // The ray cast is by far the most expensive check, so it is made only for candidates who would become the target.
            if (IsBetter(target, best) && CanAimSkillTarget(owner, candidate, cond)) best = target;
        }
        result.LockedTarget = Better(right, left);
        result.HiddenTarget = hidden;
    }

    static bool IsOutranked(Character candidate, in AimingTarget? best) =>
        best is { } other && other.Chara.Info.Define.SelectLevel < candidate.Info.Define.SelectLevel;

    /// <summary>Returns a candidate as a possible target, or null. Makes all checks except the ray cast.</summary>
    static AimingTarget? CheckCharacterForAimAssist(Character owner, Character candidate, SkillCondition cond, VInt3 aim, VFixedPoint widest, bool isVisible)
    {
        VInt3 way = (candidate.Position - owner.Position).SetV3Y(VFixedPoint.Zero);
        VFixedPoint distance = way.magnitude, sinSquare = VFixedPoint.Zero;
        bool isLeft = false;
        if (distance > VFixedPoint.Zero)
        {
            VInt3 direction = way / distance;
            VFixedPoint cos = VInt3.Dot(aim, direction), sin = VInt3.Cross(aim, direction).y, square = cos * cos + sin * sin;
            isLeft = sin < VFixedPoint.Zero;
            // Rounding makes both directions a little too long. By 1 - cos², whoever stands right in the aim would seem to stand beside it.
            sinSquare = square > VFixedPoint.Zero ? sin * sin / square : VFixedPoint.One;
            if (cos < VFixedPoint.Zero) sinSquare = VFixedPoint.Two - sinSquare;
        }

        if (isVisible ? sinSquare > widest : !IsInLineOfFire(owner, candidate, cond, sinSquare, distance)) return null;
        return new AimingTarget(candidate, isLeft ? -sinSquare : sinSquare, distance, isVisible);
    }

    /// <summary>True when the aim crosses the body of a hidden candidate. The aim assist does not help against hidden characters.</summary>
    static bool IsInLineOfFire(Character owner, Character candidate, SkillCondition cond, VFixedPoint sinSquare, VFixedPoint distance)
    {
        VFixedPoint reach = Reach(cond), width = VFixedPoint.One;
        if (!IsBlindShot || (owner.EyePos - candidate.EyePos).sqrMagnitude > reach * reach) return false;
        if (distance > VFixedPoint.Zero) width = FMath.Clamp(candidate.Info.BodyRadius / distance, VFixedPoint.Zero, VFixedPoint.One);
        return sinSquare < width * width;
    }

    /// <summary>
    /// Compares two targets on the same side of the aim. The one with the lower SelectLevel in the character table wins, then the one at the smaller angle. Of
    /// hidden targets, whose sides are not distinguished, the leftmost one wins. Of two who stand in line, the nearer one wins.
    /// </summary>
    static bool IsBetter(in AimingTarget target, in AimingTarget? best)
    {
        if (best is not { } other) return true;
        int level = target.Chara.Info.Define.SelectLevel, otherLevel = other.Chara.Info.Define.SelectLevel;
        if (level != otherLevel) return level < otherLevel;
        if (target.SinSqrt == other.SinSqrt) return target.Distance < other.Distance;
        bool isLeft = target.IsCanSeeAndAim && target.SinSqrt < VFixedPoint.Zero;
        return isLeft ? target.SinSqrt > other.SinSqrt : target.SinSqrt < other.SinSqrt;
    }

    /// <summary>
    /// Chooses between the best target to the right of the aim and the best to its left. The one with the lower SelectLevel in the character table wins, then
    /// the one at the smaller angle, where near and broad targets have an advantage.
    /// </summary>
    static AimingTarget? Better(AimingTarget? right, AimingTarget? left)
    {
        if (right is not { } one || left is not { } other) return right ?? left;
        int level = one.Chara.Info.Define.SelectLevel, otherLevel = other.Chara.Info.Define.SelectLevel;
        if (level != otherLevel) return level < otherLevel ? right : left;
        return Miss(one) < Miss(other) ? right : left;

        static VFixedPoint Miss(in AimingTarget target) => target.SinSqrt.Abs() * target.Distance / target.Chara.Info.BodyRadius;
    }
}
