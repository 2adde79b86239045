using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

/// <summary>Carries a shield in front of the caster for as long as the skill is held.</summary>
public sealed class ShieldBuild : SkillScriptBase
{
    Shield? shieldEntity;

    /// <summary>Distance in units between caster and shield, as it was when the shield was raised.</summary>
    VFixedPoint l;

    VInt3 ShieldPosition => Caster.Position + Caster.FaceDirection * l;

    /// <summary>The caster cannot attack behind the shield, so it only helps on the way to an enemy out of range.</summary>
    public override bool IsWorthCasting(VFixedPoint distance) => distance > Caster.GetSkillBySlot(Character.MainSkillSlot)?.Info.AimMaxLimit;

    public override void OnEnterAttackState()
    {
        base.OnEnterAttackState();
        l = Info.ScriptArg1;
        shieldEntity = Caster.CreateSummon<Shield>(Whole(Info.ScriptArg0), ShieldPosition, Caster.FaceDirection, CharacterType.Shield, false);
    }

    /// <summary>Moves the shield along with the caster. Never ends the attack: the cast must be aborted.</summary>
    public override bool OnRealAttackUpdate(VFixedPoint dt)
    {
        shieldEntity?.SetPosition(ShieldPosition);
        shieldEntity?.SetFaceDirection(Caster.FaceDirection);
        return false;
    }

    public override void OnExitAttackState()
    {
        base.OnExitAttackState();
        shieldEntity?.Die(null, null, Character.DieType.normal);
        shieldEntity = null;
    }
}
