namespace DravGame.Skill.SkillScript;

/// <summary>Leaves paint where it strikes, and hurts those who are covered with it. With the last drop goes the can.</summary>
public sealed class SprayGun : SkillScriptBase
{
    const int SprayGunID = 1501, Can = 150102, CanSpeed = 25;
    const int PaintID = 10085, PaintBuff = 15013;

    /// <summary>A talent, and the buff that then counts in the place of the usual one.</summary>
    const int Talent = 1515200, TalentCover = 1515201;

    static readonly VFixedPoint paintTime = VFixedPoint.Create(2);

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) => Character.Preload(PaintID, poolCount, skinId);

    public override void OnAfterAttackFrame(int currentAttackFrame)
    {
        if (Caster.GetSkillByID(SprayGunID)?.Ammo?.CurAmmo <= VFixedPoint.Zero)
            EmitProjectile(Can, GetFirePosition(), Result.MainVector * CanSpeed);
    }

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        int cover = HasBuff(Caster, Talent) ? TalentCover : Whole(Info.ScriptArg0);
        damage.IsVital = VFixedPoint.Create(Engine.BuffMgr.GetBuffCount(target, cover)) > Info.ScriptArg2;
        base.GenerateDamage(ref damage, target, statics, damage.IsVital ? ratio * Info.ScriptArg1 : ratio);
    }

    public override void OnProjectileImpact(Projectile projectile, VInt3 impactPos, Character? impactTarget, bool impactTerrain)
    {
        if (Build(PaintID, impactPos, paintTime) is { } paint) FireBuff(paint, PaintBuff);
        base.OnProjectileImpact(projectile, impactPos, impactTarget, impactTerrain);
    }
}
