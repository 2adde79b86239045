namespace DravGame.Skill.SkillScript;

/// <summary>Hits hardest with the tip of the blade, and turns to whom it hit.</summary>
public sealed class AssassinAtk03 : SkillScriptBase
{
    /// <summary>The one at whom the player aims, else the first of those hit.</summary>
    Character? attackTarget;

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        damage.IsVital = DistanceTo(target) >= Info.AOEr - Info.ScriptArg1;
        base.GenerateDamage(ref damage, target, statics, damage.IsVital ? Info.ScriptArg0 : VFixedPoint.One);
        if (attackTarget is null || target == Result.LockedChar) attackTarget = target;
    }

    public override void OnAfterAttackFrame(int currentAttackFrame)
    {
        if ((attackTarget ?? Result.LockedChar) is { } target) Caster.SetFaceDirection(target.Position - Caster.Position);
        PlayCue(Whole(Info.ScriptArg5), Caster);
        attackTarget = null;
    }
}
