namespace DravGame.Skill;

/// <summary>Strengthens critical rifle hits: each one in an unbroken series does more damage than the one before, up to a limit.</summary>
/// <param name="countsVital">True when vital hits continue the series, too. A vital hit has met a special condition of its skill.</param>
/// <param name="isPercent">True when the buff's row gives the bonus per hit in percent, not as a share.</param>
public sealed class CriticalRun(bool countsVital, bool isPercent) : BaseBuffScript
{
    VFixedPoint criticalCount;

    public override void OnMakeDamage(Damage damage)
    {
        if (damage.SkillID is not (101 or 121)) return;
        if (!damage.IsCritical && !(countsVital && damage.IsVital))
        {
            criticalCount = VFixedPoint.Zero;
            return;
        }
        criticalCount += VFixedPoint.One;
        VFixedPoint more = FMath.Min(criticalCount, Arg(1)) * Arg(0);
        damage.Amount *= VFixedPoint.One + (isPercent ? more / 100 : more);
    }
}
