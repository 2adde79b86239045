namespace DravGame.Skill.SkillScript;

/// <summary>Fires a homing shot at every character whom the caster has marked.</summary>
public sealed class DeadEye : SkillScriptBase
{
    const int Mark = 24092, HomingShot = 2409, ShotCue = 240302;

    /// <summary>Talent: every shot gives the caster a buff.</summary>
    const int Momentum = 2413200;
    /// <summary>Buff that the caster gets for each shot when having the talent for it.</summary>
    const int MomentumGained = 2413201;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (currentAttackFrame != 1) return false;
        VFixedPoint speed = GetProjectileVelocity().magnitude;
        VInt3 from = GetFirePosition();
        PlayCue(ShotCue, Caster);
        foreach (Character target in Engine.GetCharacters(CharacterType.All))
        {
            if (target.FindBuff(Mark, Caster) is null) continue;
            EmitProjectile(new Projectile.ProjectileInfo
            {
                Id = HomingShot,
                Position = from,
                Velocity = (target.Position - Caster.Position).Normalize() * speed,
                LockTargetIndex = target.CharacterIndex,
            });
            if (HasBuff(Caster, Momentum)) FireBuff(Caster, MomentumGained);
        }
        return false;
    }
}
