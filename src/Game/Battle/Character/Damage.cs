using System.Text;

namespace DravGame;

/// <summary>One hit, or one healing when its amount is below zero.</summary>
public partial class Damage
{
    public VFixedPoint Amount;

    /// <summary>What shields have taken of it.</summary>
    public VFixedPoint AmountBeenShield;

    /// <summary>Who dealt it; a summon stands here itself, not its owner.</summary>
    public Character? Caster;

    public Character Victim = null!;
    public bool IgnoreShieldBuff;
    public bool IsCritical;
    public bool IsVital;

    /// <summary>0 or less when no skill dealt it.</summary>
    public int SkillID;

    /// <summary>0 or less when no buff dealt it.</summary>
    public int BuffID;

    public VFixedPoint DamageRange;
    public int PopupId;
    public bool IgnorePopupCd;
    public DamageType type;

    public void Dump(StringBuilder builder) { }
}
