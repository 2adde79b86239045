namespace DravGame.Skill.SkillScript;

/// <summary>A fan of arrows. Each hit marks the victim by a buff, and the skill's table row sets another damage for marked victims.</summary>
public sealed class ElectroArrow : SkillScriptBase
{
    const int Mark = 24031, ShotCue = 240302;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        int arrows = Whole(Info.ScriptArg0), step = Whole(Info.ScriptArg1), id = Whole(Info.ScriptArg2);
        VInt3 velocity = GetProjectileVelocity(), from = GetFirePosition();
        PlayCue(ShotCue, Caster);
        int angle = (1 - arrows) * step / 2;
        for (int i = 0; i < arrows; i++, angle += step) EmitProjectile(id, from, Turn(velocity, VFixedPoint.Create(angle)));
        ExposeCheck();
        return false;
    }

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        if (HasBuff(target, Mark)) ratio = Info.ScriptArg3;
        FireBuff(target, Mark);
        base.GenerateDamage(ref damage, target, statics, ratio);
    }
}
