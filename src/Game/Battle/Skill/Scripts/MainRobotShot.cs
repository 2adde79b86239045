namespace DravGame.Skill.SkillScript;

/// <summary>The weapon of a summoned robot. It makes vital hits while the robot's owner is near the victim.</summary>
public sealed class MainRobotShot : SkillScriptBase
{
    /// <summary>Talent with which the robot makes vital hits even when its owner is farther from the victim.</summary>
    const int ReachTalent = 15170620;
    /// <summary>Talent of the robot's owner: vital hits do more damage.</summary>
    const int FirstDamageTalent = 15170210;
    /// <summary>Second talent of the robot's owner that raises the damage of vital hits.</summary>
    const int SecondDamageTalent = 15170310;

    static readonly VFixedPoint moreReach = VFixedPoint.Create(2.5f), firstGain = VFixedPoint.Create(0.08f), secondGain = VFixedPoint.Create(0.12f);

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        base.GenerateDamage(ref damage, target, statics, ratio);
        if (Caster.SummonOwner is not { Alive: true } owner) return;
        VFixedPoint reach = Info.ScriptArg0 + Gain(owner, ReachTalent, moreReach);
        if ((owner.Position - target.Position).magnitude > reach) return;

        VFixedPoint gain = VFixedPoint.One + Gain(owner, FirstDamageTalent, firstGain) + Gain(owner, SecondDamageTalent, secondGain);
        damage.IsVital = true;
        damage.Amount *= FMath.Max(VFixedPoint.One, Info.ScriptArg1) * gain;
        FireBuff(target, Whole(Info.ScriptArg2));
    }

    VFixedPoint Gain(Character owner, int talent, VFixedPoint gain) => HasBuff(owner, talent) ? gain : VFixedPoint.Zero;
}
