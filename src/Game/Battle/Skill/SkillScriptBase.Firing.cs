namespace DravGame.Skill;

// Fires the attack frames of a skill. An attack consists of one or more attack frames, each of which is a projectile or an immediate hit.
public partial class SkillScriptBase
{
    /// <summary>Index of the attack frame (a projectile or an immediate hit) that the running attack fires next.</summary>
    int internalAttackFrame;

    public int GetCurrentAttackFrame() => internalAttackFrame;

    /// <summary>Fires all attack frames that are due. True after the last one, when the cool-down begins and the attack is over.</summary>
    public bool FireAttackUpdate()
    {
        if (Condition.Animation is null)
        {
            MDebug.LogError("Skill " + SkillId + " is not in SkillAnim csv table!");
            Condition.BeginCoolDown();
            return true;
        }
        while (true)
        {
            VFixedPoint due = Condition.Info.GetAttackFrame(internalAttackFrame);
            if (due == VFixedPoint.Zero && internalAttackFrame > 0)
            {
                Condition.BeginCoolDown();
                return true;
            }
            if (AttackTimeElapsed < due) return false;
            FireAttackFrame(internalAttackFrame);
            internalAttackFrame++;
        }
    }

    public void FireAttackFrame(int currentAttackFrame)
    {
        if (currentAttackFrame < 1) FireBuffs(Caster, SkillBuffTriggerType.WhenFirstReachAttackFrame);
        if (!OnBeforeAttackFrame(currentAttackFrame)) return;
        Condition.Fx.CallSafely(static fx => fx.OnBeforeAttackFrame());
        OnEnterAttackFrame();
        OnAfterAttackFrame(currentAttackFrame);
        Condition.Fx.CallSafely(static (fx, frame) => fx.OnAttackFrame(frame), currentAttackFrame);
    }

    public void OnEnterAttackFrame()
    {
        if (Condition.Define.ProjectileId < 1) FireDamage(GetFirePosition(), null, null);
        else FireProjectile();
        ExposeCheck();
    }

    public virtual VInt3 GetFirePosition() => Caster.EyePos;

    /// <summary>Fires the projectile that the skill's table row names.</summary>
    public void FireProjectile()
    {
        int id = Condition.Define.ProjectileId;
        if (TableSkillProjectileScriptable.Get()?.GetData(id) is null)
        {
            MDebug.LogError($"[skill {SkillId}] projectile id : {id} mismatch.");
            return;
        }
        EmitProjectile(new Projectile.ProjectileInfo { Id = id, Position = Caster.ThrowPos, Velocity = GetProjectileVelocity() });
    }

    /// <summary>
    /// Fires a projectile. The caller sets its id, position and velocity; this method fills in caster, skill, life time and gravity, and
    /// the target of a homing projectile.
    /// </summary>
    public Projectile? EmitProjectile(Projectile.ProjectileInfo info)
    {
        info.CasterIndex = Caster.CharacterIndex;
        info.SkillId = SkillId;
        if (TableSkillProjectileScriptable.Get()?.GetData(info.Id) is not { } row)
        {
            MDebug.LogError("[skill] projectile define mismatch: " + SkillId);
            return null;
        }
        if (row.isTrace && GetOneShotTarget() is { } target) info.LockTargetIndex = target.CharacterIndex;
        info.LifeTime = Condition.Info[SkillPropertyType.ProjectileLifeTime];
        info.GravityScale = Condition.Info[SkillPropertyType.GravityScale];
        return Caster.Engine.SkillMgr.CreateProjectile(info, this);
    }

    public virtual VInt3 GetProjectileVelocity()
    {
        VInt3 way = Result.MainVector;
        VFixedPoint speed = Condition.TargetSelection is { FixThrowSpeed: true }
            ? Condition.Info[SkillPropertyType.ProjectileInitSpeed] : way.magnitude;
        if (way == VInt3.zero) way = Caster.GetSkillAimingVector(SlotIndex);
        if (way == VInt3.zero)
        {
            MDebug.LogError($"[skill {SkillId}] get projectile velocity error, invalid aim vector. ");
            way = Caster.FaceDirection;
        }
        return way.Normalize() * speed;
    }

    public virtual void OnProjectileImpact(Projectile projectile, VInt3 impactPos, Character? impactTarget, bool impactTerrain)
    {
        FireDamage(impactPos, projectile, impactTarget);
        if (impactTarget is not null && impactTarget.CharacterIndex == projectile.Info.LockTargetIndex) projectile.Terminate();
    }
}
