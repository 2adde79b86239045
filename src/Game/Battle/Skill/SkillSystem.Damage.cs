using Engine.Physics;

namespace DravGame.Skill;

public sealed partial class SkillSystem
{
    /// <summary>
    /// Applies one hit of a skill. A wall stops the hit if <see cref="DamageStatics.IsPhysics"/> is set. A shield of the target's camp takes the hit instead of
    /// the target.
    /// </summary>
    public void ExecuteDamage(Character? source, Character? target, SkillCondition? skill, in DamageStatics statics)
    {
        if (source is null || target is null || skill is null)
        {
            MDebug.LogError($"Execute damage null check failed, {source}, {target}, {skill}.");
            return;
        }
        if (!target.IsLiving) return;
        if (statics.IsPhysics && PerformRaycast(statics.FromPosition, statics.TargetPosition, target)) return;

        var damage = new Damage { Caster = source, SkillID = skill.SkillID };
        skill.Script.GenerateDamage(ref damage, target, statics, VFixedPoint.One);
        if (BattleUtilities.SegmentShieldSweep(Engine, statics.FromPosition, statics.TargetPosition,
            BattleUtilities.GetCampMask(target.Camp), out VInt3 impactPoint, out Character? shield))
            OnShieldImpact(shield!, skill, impactPoint, damage);
        else skill.Script.TakeEffectOn(target, damage, statics.FirePosition, statics.FromPosition);
    }

    /// <summary>True when a wall stands between two points. The target's own body does not count as a wall.</summary>
    public bool PerformRaycast(VInt3 from, VInt3 to, Character target)
    {
        VInt3 way = to - from;
        return Rays.Nearest(from.vec3, way.vec3, way.magnitude.ToFloat, LayerManager.Mask.AllBlockPhysics, out RayHit hit)
            && target.PhysicsEntity?.HasCollider(hit.Collider) != true;
    }

    public void OnShieldImpact(Character shield, SkillCondition sourceSkill, VInt3 impactPoint, Damage damage)
    {
        sourceSkill.Fx.CallSafely(static (fx, shield, point) => fx.OnShield(shield, point), shield, impactPoint);
        shield.TakeDamage(damage);
    }
}
