namespace DravGame.Skill.SkillScript;

/// <summary>A bomb that makes vital hits on characters who cannot walk.</summary>
public sealed class TracingBomb : SkillScriptBase
{
    /// <summary>Talent that spares the caster the buff that slows it during the throw.</summary>
    const int FirstTalent = 1215100;
    /// <summary>Another talent that spares the caster the buff that slows it during the throw.</summary>
    const int SecondTalent = 15120610;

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
