namespace DravGame.Skill.SkillScript;

/// <summary>A shot that makes vital hits close to the point where it strikes.</summary>
public sealed class RockyShot : SkillScriptBase
{
    /// <summary>Talent: vital hits give the caster energy.</summary>
    const int EnergyTalent = 2199430;

    public VFixedPoint LifeTime => Info.ScriptArg0;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        FireBuffOnFirstFrame(currentAttackFrame);
        return true;
    }

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        damage.IsVital = (target.Position - statics.FromPosition).SetV3Y(VFixedPoint.Zero).magnitude <= Info.ScriptArg0;
        if (damage.IsVital && Engine.BuffMgr.FindBuff(Caster, EnergyTalent) is { } talent) Caster.Info.Energy += talent.Info.bScriptArg0;
        base.GenerateDamage(ref damage, target, statics, damage.IsVital ? Info.ScriptArg1 : VFixedPoint.One);
    }
}
