namespace DravGame.Skill.SkillScript;

/// <summary>An arrow whose damage grows with the square of its charge: half charged it does a quarter of the damage.</summary>
public sealed class FlashArrow : SkillScriptBase
{
    public VFixedPoint MaxHoldTime => Info.MaxChargeTime;

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio) =>
        base.GenerateDamage(ref damage, target, statics, AimTimeRatio * AimTimeRatio);
}
