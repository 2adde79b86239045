namespace DravGame.Skill;

/// <summary>What the lost health of a carrier is worth.</summary>
static class LostHealth
{
    /// <summary>0 with all health, 1 at the threshold and below it.</summary>
    public static VFixedPoint Factor(Character carrier, VFixedPoint threshold) => threshold == VFixedPoint.One
        ? VFixedPoint.Zero
        : (VFixedPoint.One - FMath.Max(threshold, carrier.HpPercent)) / (VFixedPoint.One - threshold);
}

/// <summary>
/// Holds an attribute at what the lost health is worth, whatever else changes it: the speed at a share of its own, from one
/// to what the row says, the protection at up to what the row says.
/// </summary>
/// <param name="threshold">Place of the health in the row from which on it is worth no more; without one it is none.</param>
/// <param name="heal">Place of what the carrier gets back at each interval with so little health.</param>
sealed class HealthTrack(CharacterPropertyType type, int? threshold = null, int? heal = null) : BaseBuffScript
{
    VFixedPoint modRecord;

    public override void OnBuffInterval()
    {
        CharacterInfo info = Target.Info;
        VFixedPoint lost = LostHealth.Factor(Target, threshold is { } place ? Arg(place) : VFixedPoint.Zero);
        VFixedPoint goal = type == CharacterPropertyType.SPD
            ? info.Base[type] * (lost * (Arg(0) - VFixedPoint.One) + VFixedPoint.One)
            : lost * Arg(0);
        VFixedPoint change = goal - (info.Base[type] + info.Mod[type]);
        modRecord += change;
        info.Mod[type] += change;
        if (heal is { } amount) HostBuff.DealDamage(Target, -(Arg(amount) * lost), Caster);
    }

    public override void OnEnd() => Target.Info.Mod[type] -= modRecord;
}

/// <summary>Speed and strength follow the lost health, down and up.</summary>
/// <param name="threshold">As above.</param>
sealed class WoundBonus(int? threshold = null) : BaseBuffScript
{
    VFixedPoint perviousHpPercentage = VFixedPoint.One;

    public override void OnEnter() => OnBuffInterval();

    public override void OnBuffInterval()
    {
        VFixedPoint health = VFixedPoint.One - LostHealth.Factor(Target, threshold is { } place ? Arg(place) : VFixedPoint.Zero);
        VFixedPoint lost = perviousHpPercentage - health;
        perviousHpPercentage = health;
        ApplyCharacterMod(CharacterPropertyType.AD, lost * Arg(1));
        ApplyCharacterMod(CharacterPropertyType.AP, lost * Arg(1));
        ApplyCharacterMod(CharacterPropertyType.SPD, lost * Arg(0) * Target.Info.Base[CharacterPropertyType.SPD] / 100);
    }
}
