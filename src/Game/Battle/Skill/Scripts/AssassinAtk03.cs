namespace DravGame.Skill.SkillScript;

/// <summary>A blade whose tip makes vital hits. The caster turns to the victim.</summary>
public sealed class AssassinAtk03 : SkillScriptBase
{
    /// <summary>The character at whom the player aims, else the first one that was hit.</summary>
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
