using DravGame.Skill;

namespace DravGame;

/// <summary>
/// Computes the angles of the aim assist. Each is given as its sine. Above 90 degrees, where a sine falls again, the value goes on rising instead: to 2 at 180
/// degrees and 4 at 360.
/// </summary>
public static class CalculatorUtility
{
    static readonly VFixedPoint ANGLE_270 = VFixedPoint.Create(270), ANGLE_90 = VFixedPoint.Create(90);

    public static VFixedPoint Get360DegreeMaxAssistAngleSinSquare() => VFixedPoint.Create(16);

    public static VFixedPoint GetSkillMaxAssistAngleSin(SkillCondition cond)
    {
        VFixedPoint angle = cond.Info[SkillPropertyType.MaxAssistAngle], sine = FMath.Trig.Sin(angle * FMath.Trig.Deg2Rad);
        if (angle > ANGLE_270) return VFixedPoint.Create(4) + sine;
        return angle > ANGLE_90 ? VFixedPoint.Two - sine : sine;
    }

    public static VFixedPoint GetSkillMaxAssistAngleSinSquare(SkillCondition cond)
    {
        VFixedPoint sine = GetSkillMaxAssistAngleSin(cond);
        return sine * sine;
    }

    /// <summary>Returns the sine of the angle within which a shot hits the head, adjusted by the skill's own bonus or malus.</summary>
    public static VFixedPoint GetEnhancedHeadShotAngleSine(SkillCondition cond, VFixedPoint originalSineValue, VFixedPoint maxValue)
    {
        VFixedPoint enhanced = FMath.Max(cond.Info[SkillPropertyType.HeadShotAngleEnhance], -VFixedPoint.One);
        return FMath.Min(maxValue, GetNewSineValueByAngleMultiplier(originalSineValue, VFixedPoint.One + enhanced));
    }

    public static VFixedPoint GetNewSineValueByAngleMultiplier(VFixedPoint originalSineValue, VFixedPoint angleMultiplier) =>
        FMath.Trig.Sin(FMath.Clamp(FMath.Trig.asin(originalSineValue) * angleMultiplier, VFixedPoint.Zero, FMath.Pi / 2));

    /// <summary>Returns how much higher the aiming character stands than the target, in units of the world.</summary>
    public static VFixedPoint GetHeightDifferenceToTarget(Character owner, Character target) => owner.Position.y - target.Position.y;
}
