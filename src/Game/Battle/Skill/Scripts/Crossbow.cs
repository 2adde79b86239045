namespace DravGame.Skill.SkillScript;

/// <summary>A bolt that passes through all characters. It makes a vital hit on a victim with two marks of earlier bolts.</summary>
public sealed class Crossbow : SkillScriptBase
{
    /// <summary>Buff that protects its carrier for a moment from further bolts of the caster who added it.</summary>
    const int Spared = 24011;
    /// <summary>Buff that each bolt leaves on its victim.</summary>
    const int Mark = 24012;
    /// <summary>Talent: a bolt makes vital hits on all victims behind the first.</summary>
    const int Skewer = 2415200;

    const int VitalHitCue = 240111, MarksForVitalHit = 2;

    readonly HitList hits = new();

    public override void OnEnterAttackState()
    {
        base.OnEnterAttackState();
        hits.Clear();
    }

    public override void OnProjectileImpact(Projectile projectile, VInt3 impactPos, Character? impactTarget, bool impactTerrain)
    {
        if (impactTarget is null) projectile.Terminate();
        else hits.Add(impactTarget);
        base.OnProjectileImpact(projectile, impactPos, impactTarget, impactTerrain);
    }

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        BuffMgr buffs = Engine.BuffMgr;
        if (target.FindBuff(Spared, Caster) is not null) ratio = VFixedPoint.Zero;
        else if (IsBehindFirst(target) || buffs.FindBuff(target, Mark)?.CurrentStackCount >= MarksForVitalHit)
        {
            damage.IsVital = true;
            ratio = VFixedPoint.Two;
            buffs.RemoveBuff(target, Mark);
            PlayCue(VitalHitCue, target);
        }
        else FireBuff(target, Mark);
        base.GenerateDamage(ref damage, target, statics, ratio);
    }

    bool IsBehindFirst(Character target) => hits.First != 0 && hits.First != target.CharacterIndex && HasBuff(Caster, Skewer);
}
