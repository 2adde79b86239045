namespace DravGame.Skill;

/// <summary>Each critical hit of a rifle in a row is worth more than the last, up to a limit.</summary>
/// <param name="countsVital">Hits on the head keep the run going too.</param>
/// <param name="isPercent">The row gives the bonus of a hit in percent, not as a share.</param>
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
