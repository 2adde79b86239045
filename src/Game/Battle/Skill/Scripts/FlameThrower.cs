namespace DravGame.Skill.SkillScript;

/// <summary>Burns hardest in the middle of its flame, and sets on fire whoever is soaked in oil.</summary>
public sealed class FlameThrower : SkillScriptBase
{
    /// <summary>Talents of the caster: a hotter core, a fire that burns longer, and one more buff for everybody it hits.</summary>
    const int HotCore = 599430, LongFire = 14005011, Scorching = 50151, Scorched = 8;

    static readonly VFixedPoint hotCoreRatio = VFixedPoint.Create(1.1f);

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        VInt3 way = (target.Position - statics.FromPosition).SetV3Y(VFixedPoint.Zero);
        damage.IsVital = VInt3.Angle(Result.MainVector, way) * FMath.Trig.Rag2Deg <= Info.ScriptArg3 / 2;
        if (damage.IsVital) ratio *= HasBuff(Caster, HotCore) ? Info.ScriptArg4 * hotCoreRatio : Info.ScriptArg4;
        base.GenerateDamage(ref damage, target, statics, ratio);
    }

    public override void OnSkillTakeEffect(Character character, VInt3 firePosition, VInt3 aoeCenter)
    {
        BuffInstance? oil = Engine.BuffMgr.FindBuff(character, Whole(Info.ScriptArg0));
        if (HasBuff(Caster, Scorching)) FireBuff(character, Scorched);
        if (oil is not { IsFinished: false }) return;
        FireBuff(character, Whole(HasBuff(Caster, LongFire) ? Info.ScriptArg2 : Info.ScriptArg1));
    }
}
