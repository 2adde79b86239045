/*
 * Turns the caster to the cast direction on entry and again before each attack frame, and judges
 * vital hits by the distance when damage is generated.
 */
namespace DravGame.Skill.SkillScript;

/// <summary>A shotgun that makes vital hits at close range.</summary>
public sealed class ShotgunAttack : SkillScriptBase
{
    const int ShotgunID = 401, EmptyCue = 41101;

    public override void OnEnterAttackState()
    {
        Caster.SetFaceDirection(Caster.SkillCastDir);
        base.OnEnterAttackState();
    }

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        FireBuffOnFirstFrame(currentAttackFrame);
        Caster.SetFaceDirection(Caster.SkillCastDir);
        return true;
    }

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        // A target exactly at ScriptArg0 still counts as close.
        damage.IsVital = DistanceTo(target) <= Info.ScriptArg0;
        // Replaces the ratio passed in rather than multiplying it.
        base.GenerateDamage(ref damage, target, statics, damage.IsVital ? Info.ScriptArg1 : VFixedPoint.One);
    }

    public override void OnAfterAttackFrame(int currentAttackFrame)
    {
        // A missing skill or ammo yields null, which does not equal zero, so no cue plays.
        if (Caster.GetSkillByID(ShotgunID)?.Ammo?.CurAmmo == VFixedPoint.Zero) PlayCue(EmptyCue, Caster);
    }
}
