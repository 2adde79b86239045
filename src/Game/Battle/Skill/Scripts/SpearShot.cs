using System.Collections.Generic;

namespace DravGame.Skill.SkillScript;

/// <summary>A spear that has to fly some way before it hits with all its weight.</summary>
public class SpearShot : SkillScriptBase
{
    static readonly VFixedPoint leastRatio = VFixedPoint.Create(0.2f), gain = VFixedPoint.Create(0.8f);

    /// <summary>From where the spears in the air were thrown; the first to be thrown is taken for the first to hit.</summary>
    readonly Queue<VInt3> ProjectileFireStartList = new();

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        ProjectileFireStartList.Enqueue(Caster.ThrowPos);
        return true;
    }

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        VInt3 start = ProjectileFireStartList.TryPeek(out VInt3 thrownFrom) ? thrownFrom : Caster.Position;
        VFixedPoint flown = (target.Position - start).magnitude, fullRange = Info.ScriptArg0;
        damage.IsVital = flown >= fullRange;
        base.GenerateDamage(ref damage, target, statics, damage.IsVital ? ratio : leastRatio + flown / fullRange * gain);
    }

    public override void OnAfterDamageCalculation(VInt3 firePosition) => ProjectileFireStartList.TryDequeue(out _);
}

/// <summary>Thrown with the other hand.</summary>
public sealed class SpearShotLeft : SpearShot;
