using System.Text;

namespace DravGame;

/// <summary>One hit, or one healing when its amount is below zero. Whoever uses a record again sets all of it again.</summary>
public sealed class Damage
{
    /// <summary>What is still to be applied; every phase of the formula changes it.</summary>
    public VFixedPoint Amount;

    /// <summary>What shields have taken of it.</summary>
    public VFixedPoint AmountBeenShield;

    /// <summary>Who dealt it; a summon stands here itself, not its owner.</summary>
    public Character? Caster;

    public Character Victim = null!;
    public bool IgnoreShieldBuff;
    public bool IsCritical;

    /// <summary>A hit on the head.</summary>
    public bool IsVital;

    /// <summary>0 or less when no skill dealt it.</summary>
    public int SkillID;

    /// <summary>0 or less when no buff dealt it.</summary>
    public int BuffID;

    public VFixedPoint DamageRange;

    /// <summary>How its number looks; 0 leaves that to the buff or skill.</summary>
    public int PopupId;

    /// <summary>Shows its number however short ago the last one was.</summary>
    public bool IgnorePopupCd;

    public DamageType type;

    public VFixedPoint TotalAmount => Amount + AmountBeenShield;
    public bool IsHeal => Amount < VFixedPoint.Zero;

    /// <summary>Who gets the credit: the owner of a summon.</summary>
    public Character? GetCaster() => Caster?.SummonOwner ?? Caster;

    /// <summary>Takes at most this much off.</summary>
    public void Shield(VFixedPoint shieldAmount)
    {
        VFixedPoint absorbed = FMath.Min(Amount, shieldAmount);
        Amount -= absorbed;
        AmountBeenShield += absorbed;
    }

    /// <summary>For whoever needs it after the hit, when the record may be used again.</summary>
    public Damage Copy() => (Damage)MemberwiseClone();

    /// <summary>Makes it as good as new.</summary>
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
