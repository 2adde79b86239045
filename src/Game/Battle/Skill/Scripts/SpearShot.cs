using System.Collections.Generic;

namespace DravGame.Skill.SkillScript;

/// <summary>A thrown spear that does its full damage only after some distance.</summary>
public class SpearShot : SkillScriptBase
{
    static readonly VFixedPoint leastRatio = VFixedPoint.Create(0.2f), gain = VFixedPoint.Create(0.8f);

    /// <summary>Points from which the spears in the air were thrown. Spears are assumed to hit in the order in which they were thrown.</summary>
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

/// <summary>A spear that is thrown with the left hand.</summary>
public sealed class SpearShotLeft : SpearShot;
