namespace DravGame.Skill.SkillScript;

/// <summary>Hurts those who cannot get away.</summary>
public sealed class TracingBomb : SkillScriptBase
{
    /// <summary>Either spares the caster the buff with which the throw begins.</summary>
    const int FirstTalent = 1215100, SecondTalent = 15120610;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (!HasBuff(Caster, FirstTalent) && !HasBuff(Caster, SecondTalent)) FireBuffOnFirstFrame(currentAttackFrame);
        return true;
    }

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        damage.IsVital = target.IsStatsActive(CharacterStateType.Crippled);
        base.GenerateDamage(ref damage, target, statics, damage.IsVital ? Info.ScriptArg0 : VFixedPoint.One);
    }
}
