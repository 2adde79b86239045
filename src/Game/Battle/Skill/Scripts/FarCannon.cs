using System.Collections.Generic;

namespace DravGame.Skill.SkillScript;

/// <summary>A cannon that fires in an arc. Shells that fall from high enough are of another kind and make vital hits.</summary>
public sealed class FarCannon : SkillScriptBase
{
    /// <summary>Heights from which the shells in the air were fired. Shells are assumed to land in the order in which they were fired.</summary>
    readonly Queue<VFixedPoint> ProjectileFireHeightList = new();

    bool thisShotVital;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        FireShell();
        ExposeCheck();
        return false;
    }

    public override void OnProjectileImpact(Projectile projectile, VInt3 impactPos, Character? impactTarget, bool impactTerrain)
    {
        thisShotVital = ProjectileFireHeightList.TryPeek(out VFixedPoint height) && IsFromAbove(height, impactPos);
        ShowVital(thisShotVital);
        base.OnProjectileImpact(projectile, impactPos, impactTarget, impactTerrain);
    }

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        damage.IsVital = thisShotVital;
        base.GenerateDamage(ref damage, target, statics, thisShotVital ? Info.ScriptArg0 : VFixedPoint.One);
    }

    public override void OnAfterDamageCalculation(VInt3 firePosition) => ProjectileFireHeightList.TryDequeue(out _);

    void FireShell()
    {
        VFixedPoint height = GetFirePosition().y;
        bool isFromAbove = ThrowTarget is { } landing && IsFromAbove(height, landing);
        EmitProjectile(isFromAbove ? Whole(Info.ScriptArg1) : Condition.Define.ProjectileId, Caster.EyePos, Result.MainVector);
        ProjectileFireHeightList.Enqueue(height);
    }

    bool IsFromAbove(VFixedPoint height, VInt3 landing) => height >= landing.y + Info.ScriptArg2;
}
