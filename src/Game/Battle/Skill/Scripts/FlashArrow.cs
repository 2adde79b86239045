namespace DravGame.Skill.SkillScript;

/// <summary>Half drawn it does a quarter of its damage.</summary>
public sealed class FlashArrow : SkillScriptBase
{
    public VFixedPoint MaxHoldTime => Info.MaxChargeTime;

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio) =>
        base.GenerateDamage(ref damage, target, statics, AimTimeRatio * AimTimeRatio);
}
