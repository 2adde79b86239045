using DravGame.Skill;
using DravGame.Skill.SkillScript;

namespace DravGame;

/// <summary>How far computer heroes attack.</summary>
static class AttackReach
{
    /// <summary>Whose weapon reaches no farther fights hand to hand.</summary>
    static readonly VFixedPoint armsLength = VFixedPoint.Create(4);

    /// <summary>Share of a weapon's reach up to which an enemy counts as close.</summary>
    static readonly VFixedPoint wellWithin = VFixedPoint.Create(0.75f);

    public static bool IsHandToHand(SkillCondition weapon) => weapon.Info.AimMaxLimit is var reach && reach > VFixedPoint.Zero && reach <= armsLength;

    /// <summary>That of the weapon, or of one to be had by a skill. Who fights hand to hand leaps at a hero with whatever skill is ready.</summary>
    public static VFixedPoint Of(Character hero, Character enemy)
    {
        if (hero.GetSkillBySlot(Character.MainSkillSlot) is not { } weapon) return VFixedPoint.Zero;
        VFixedPoint reach = Drawn(weapon);
        bool canLeap = enemy.Type == CharacterType.Player && IsHandToHand(weapon);
        for (int slot = Character.MainSkillSlot + 1; slot <= Character.LastHandSlot; slot++)
        {
            if (hero.GetSkillBySlot(slot) is not { } skill) continue;
            if (OtherWeapon(hero, skill) is { } other) reach = FMath.Max(reach, Drawn(other));
            else if (canLeap && skill.Define.HasAimState && IsPaid(hero, skill)) reach = FMath.Max(reach, skill.Info.AimMaxLimit);
        }
        return reach;
    }

    /// <summary>A skill that blocks: a hero who holds it up strikes nobody.</summary>
    public static bool IsGuard(SkillCondition skill) => skill.Define.GetScriptType() == typeof(ShieldBuild);

    public static bool ChangesWeapon(SkillCondition skill) =>
        skill.Define.GetScriptType() is var script && (script == typeof(SwitchWeapon) || script == typeof(DefAtkState));

    /// <summary>The shorter of both weapons is for whoever is well within its reach, the longer one for those beyond.</summary>
    public static bool IsOtherWeaponBetter(Character hero, SkillCondition change, VFixedPoint distance)
    {
        if (hero.GetSkillBySlot(Character.MainSkillSlot) is not { } weapon || OtherWeapon(hero, change) is not { } other) return false;
        VFixedPoint mine = weapon.Info.AimMaxLimit, its = other.Info.AimMaxLimit;
        return its > mine ? distance > mine : distance < its * wellWithin;
    }

    public static bool IsPaid(Character hero, SkillCondition skill) =>
        skill.Info.EnergyPerAtk > VFixedPoint.Zero ? hero.Info.Energy >= skill.Info.EnergyPerAtk : skill.Ammo?.CurAmmo > VFixedPoint.Zero;

    /// <summary>Blows around the caster reach as far as their area, those that are aimed as far as their aim.</summary>
    public static bool Reaches(SkillCondition skill, VFixedPoint distance)
    {
        if (TableAISkillReachScriptable.Get()?.GetData(skill.SkillID) is { } row)
        {
            if (distance < row.Nearest) return false;
            if (row.Farthest > VFixedPoint.Zero) return distance <= row.Farthest;
        }
        if (skill.Define.HasAimState) return distance <= Drawn(skill) + VFixedPoint.One;
        return skill.Define.TakeEffectType != "AOE" || distance <= skill.Info.AOEr;
    }

    /// <summary>What such a skill would put into the hero's hands.</summary>
    static SkillCondition? OtherWeapon(Character hero, SkillCondition change)
    {
        if (!ChangesWeapon(change) || !IsPaid(hero, change)) return null;
        int one = (int)change.Define.ScriptArg0.ToInt, other = (int)change.Define.ScriptArg1.ToInt,
            held = hero.GetSkillBySlot(Character.MainSkillSlot)!.SkillID;
        return held == one ? hero.GetSkillByID(other) : held == other ? hero.GetSkillByID(one) : null;
    }

    /// <summary>Range of a fully drawn bow: at rest it has none.</summary>
    static VFixedPoint Drawn(SkillCondition skill) =>
        skill.Info.AimMaxLimit - (skill.Info.Mod?[SkillPropertyType.AimMaxLimit] ?? VFixedPoint.Zero);
}
