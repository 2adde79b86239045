namespace DravGame.Skill.SkillScript;

/// <summary>
/// Base class of skills that exchange the weapon in the caster's hands. The first two script arguments of their row are the ids of both weapons.
/// </summary>
public abstract class WeaponChange : SkillScriptBase
{
    /// <summary>Share of a weapon's reach up to which an enemy counts as close.</summary>
    static readonly VFixedPoint wellWithin = VFixedPoint.Create(0.75f);

    /// <summary>The weapon that the caster does not hold now; null when the caster holds a third one.</summary>
    public SkillCondition? OtherWeapon
    {
        get
        {
            int one = Whole(Condition.Define.ScriptArg0), other = Whole(Condition.Define.ScriptArg1);
            int? held = Caster.GetSkillBySlot(Character.MainSkillSlot)?.SkillID;
            return held == one ? Caster.GetSkillByID(other) : held == other ? Caster.GetSkillByID(one) : null;
        }
    }

    /// <summary>
    /// True when the other weapon suits the distance better than the current one: a shorter weapon when the enemy is well within its range, a longer one when
    /// the enemy is out of range of the current weapon.
    /// </summary>
    public override bool IsWorthCasting(VFixedPoint distance)
    {
        if (Caster.GetSkillBySlot(Character.MainSkillSlot) is not { } weapon || OtherWeapon is not { } other) return false;
        VFixedPoint mine = weapon.Info.AimMaxLimit, its = other.Info.AimMaxLimit;
        return its > mine ? distance > mine : distance < its * wellWithin;
    }
}
