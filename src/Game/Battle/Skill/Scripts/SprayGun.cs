namespace DravGame.Skill.SkillScript;

/// <summary>
/// A spray gun that leaves paint where it strikes, and makes vital hits on characters who are covered with paint. After the last shot
/// the can itself is thrown.
/// </summary>
public sealed class SprayGun : SkillScriptBase
{
    const int SprayGunID = 1501, Can = 150102, CanSpeed = 25;
    const int PaintID = 10085, PaintBuff = 15013;

    /// <summary>Talent of the caster with which <see cref="TalentCover"/>, instead of the usual buff, counts the paint on a victim.</summary>
    const int Talent = 1515200;
    /// <summary>Buff whose stacks on a victim tell how much paint covers it, when the caster has <see cref="Talent"/>.</summary>
    const int TalentCover = 1515201;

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
        if (BuildOnGround(PaintID, impactPos, paintTime) is { } paint) FireBuff(paint, PaintBuff);
        base.OnProjectileImpact(projectile, impactPos, impactTarget, impactTerrain);
    }
}
