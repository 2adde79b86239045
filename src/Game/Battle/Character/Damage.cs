using System.Text;

namespace DravGame;

/// <summary>One hit, or one healing when the amount is below zero. Records are reused: set all members, or call <see cref="Reset"/> first.</summary>
public sealed class Damage
{
    /// <summary>Damage that is still to be applied. Every phase of the damage formula changes it.</summary>
    public VFixedPoint Amount;

    /// <summary>Part of the damage that shields have absorbed.</summary>
    public VFixedPoint AmountBeenShield;

    /// <summary>The character that dealt the damage. A summon stands here itself, not its owner.</summary>
    public Character? Caster;

    public Character Victim = null!;
    public bool IgnoreShieldBuff;
    public bool IsCritical;

    /// <summary>True for a vital hit, which has met the special condition of its skill, such as a stab from behind. Headshots are critical instead.</summary>
    public bool IsVital;

    /// <summary>Skill that dealt the damage; 0 or less for none.</summary>
    public int SkillID;

    /// <summary>Buff that dealt the damage; 0 or less for none.</summary>
    public int BuffID;

    public VFixedPoint DamageRange;

    /// <summary>Style of the damage number on the screen; 0 for the style of the buff or skill.</summary>
    public int PopupId;

    /// <summary>Whether to show the damage number however soon it follows the last one.</summary>
    public bool IgnorePopupCd;

    public DamageType type;

    public VFixedPoint TotalAmount => Amount + AmountBeenShield;
    public bool IsHeal => Amount < VFixedPoint.Zero;

    /// <summary>Returns the character that gets the credit: for a summon, its owner.</summary>
    public Character? GetCaster() => Caster?.Credited;

    /// <summary>Lets a shield absorb the damage, up to an amount.</summary>
    public void Shield(VFixedPoint shieldAmount)
    {
        VFixedPoint absorbed = FMath.Min(Amount, shieldAmount);
        Amount -= absorbed;
        AmountBeenShield += absorbed;
    }

    /// <summary>Returns a copy for use after the hit, when this record may be reused.</summary>
    public Damage Copy() => (Damage)MemberwiseClone();

    /// <summary>Clears all members before the record is reused.</summary>
    public void Reset()
    {
        Amount = AmountBeenShield = DamageRange = VFixedPoint.Zero;
        Caster = null;
        Victim = null!;
        IgnoreShieldBuff = IsCritical = IsVital = IgnorePopupCd = false;
        SkillID = BuffID = PopupId = 0;
        type = 0;
    }

    public void MarkAsType(DamageType type) => this.type |= type;
    public bool IsType(DamageType type) => (this.type & type) == type;

    public void Dump(StringBuilder builder)
    {
        builder.Append("\ndamage:");
        builder.Append("\t\tcaster:");
        Caster?.Dump(builder);
        builder.Append("\t\tvictim:");
        Victim.Dump(builder);
        if (SkillID > 0) builder.Log("skill", SkillID);
        if (BuffID > 0) builder.Log("buff", BuffID);
        builder.Log("crit", IsCritical);
        builder.Log("vital", IsVital);
        builder.Log("amount", Amount.ToFloat);
        if (AmountBeenShield > VFixedPoint.Zero) builder.Log("shield", AmountBeenShield.ToFloat);
    }

    public override string ToString()
    {
        var text = new StringBuilder();
        Dump(text);
        return text.ToString();
    }
}
