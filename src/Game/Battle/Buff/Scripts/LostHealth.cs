namespace DravGame.Skill;

/// <summary>Computes how much health a carrier has lost, as a factor for buffs that grow with it.</summary>
static class LostHealth
{
    /// <summary>
    /// Returns 0 at full health and 1 when the character's share of health is at the threshold or below; in between the factor rises linearly.
    /// </summary>
    public static VFixedPoint Factor(Character carrier, VFixedPoint threshold) => threshold == VFixedPoint.One
        ? VFixedPoint.Zero
        : (VFixedPoint.One - FMath.Max(threshold, carrier.HpPercent)) / (VFixedPoint.One - threshold);
}

/// <summary>
/// Sets an attribute of the carrier according to the health that it has lost. Speed changes from its base value, at full health, to that value times the first
/// argument of the buff's row. Any other attribute changes from 0 to that argument. Changes by the carrier's level are overridden, those by other buffs are
/// added.
/// </summary>
/// <param name="threshold">Index of the row's argument with the share of health at which the effect is greatest; null for a share of 0.</param>
/// <param name="heal">
/// Index of the row's argument with the health that is restored at each interval while the effect is greatest. A smaller effect restores less. Null for none.
/// </param>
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

/// <summary>Raises the carrier's speed and the attributes AD and AP as health is lost, and lowers them as health comes back.</summary>
/// <param name="threshold">Index of the row's argument with the share of health at which the effect is greatest; null for a share of 0.</param>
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
