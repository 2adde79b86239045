namespace DravGame.Skill.SkillScript;

/// <summary>A flame that makes vital hits in its middle, and sets characters on fire who are soaked in oil.</summary>
public sealed class FlameThrower : SkillScriptBase
{
    /// <summary>ID of the buff from the talent that raises the damage in the middle of the flame by a tenth.</summary>
    const int HotCore = 599430;
    /// <summary>ID of the buff from the talent that makes victims soaked in oil burn longer.</summary>
    const int LongFire = 14005011;
    /// <summary>Talent: every victim of the flame gets a buff, soaked in oil or not.</summary>
    const int Scorching = 50151;
    /// <summary>Buff that every victim of the flame gets if the caster has the talent for it.</summary>
    const int Scorched = 8;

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
