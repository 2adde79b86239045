namespace DravGame.Skill.SkillScript;

/// <summary>A spear that takes its victims along, and pins them to the wall that it hits.</summary>
public sealed class StMauriceSpear : SkillScriptBase
{
    /// <summary>Buff that protects its carrier for a moment from further spears of the caster who added it.</summary>
    const int Spared = 22091;

    const int Pinned = 22092;

    static readonly VFixedPoint PushDuration = VFixedPoint.Create(0.2f), stopTime = VFixedPoint.Create(0.15f), pull = VFixedPoint.Create(1.1f);

    readonly HitList collisionCharacters = new();

    public override void OnEnterAttackState()
    {
        base.OnEnterAttackState();
        collisionCharacters.Clear();
    }

    public override void OnProjectileImpact(Projectile projectile, VInt3 impactPos, Character? impactTarget, bool impactTerrain)
    {
        if (impactTarget is not null)
        {
            if (!collisionCharacters.Has(impactTarget)) collisionCharacters.Add(impactTarget);
            impactTarget.PushSelf(projectile.Info.Velocity.SetV3Y(VFixedPoint.Zero) * pull, PushDuration, stopTime);
        }
        if (!impactTerrain)
        {
            base.OnProjectileImpact(projectile, impactPos, impactTarget, false);
            return;
        }
        for (int i = 0; i < collisionCharacters.Count; i++)
        {
            if (Engine.GetCharacter(collisionCharacters[i]) is { } struck) Engine.BuffMgr.AddBuff(Caster, struck, Pinned, SkillId, false);
        }
        projectile.Terminate();
    }

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        bool isSpared = target.FindBuff(Spared, Caster) is not null;
        base.GenerateDamage(ref damage, target, statics, isSpared ? VFixedPoint.Zero : VFixedPoint.One);
    }
}
