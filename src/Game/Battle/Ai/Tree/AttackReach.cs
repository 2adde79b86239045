using DravGame.Skill;
using DravGame.Skill.SkillScript;

namespace DravGame;

/// <summary>Computes from how far computer heroes can attack.</summary>
static class AttackReach
{
    /// <summary>Range, in units of the world, up to which a weapon counts as a melee weapon.</summary>
    static readonly VFixedPoint armsLength = VFixedPoint.Create(4);

    /// <summary>
    /// Whether a hero sees an enemy and can hit it from here. A planted hero can only turn within a cone. Other heroes soon move into it again, so the hero does
    /// not give up the stance for them, unless they are planted, too.
    /// </summary>
    public static bool CanHit(Character hero, Character enemy)
    {
        VInt3 way = enemy.Position - hero.Position;
        return enemy.IsExposedToCamp(hero.Camp) && enemy.CanBeAimmedBy(hero)
            && (!hero.IsLockDirection || enemy.Type == CharacterType.Player && !enemy.IsLockDirection
                || hero.CorrectJoystickDir(way, hero.LockSkillSlot) == way)
            && hero.Engine.CalcCanCharacterAimAnother(hero, enemy, Of(hero, enemy), false);
    }

    public static bool IsHandToHand(SkillCondition weapon) => weapon.Info.AimMaxLimit is var reach && reach > VFixedPoint.Zero && reach <= armsLength;

    /// <summary>
    /// Returns the range from which a hero can attack an enemy: that of the main weapon, which is all that computer players use against monsters and summons.
    /// Other heroes can also be reached by a weapon that a skill provides, and by melee heroes with any skill that is ready.
    /// </summary>
    public static VFixedPoint Of(Character hero, Character enemy)
    {
        if (hero.GetSkillBySlot(Character.MainSkillSlot) is not { } weapon) return VFixedPoint.Zero;
        VFixedPoint reach = weapon.Info.DrawnReach;
        if (enemy.Type != CharacterType.Player) return reach;
        bool canLeap = IsHandToHand(weapon);
        for (int slot = Character.MainSkillSlot + 1; slot <= Character.LastHandSlot; slot++)
        {
            if (hero.GetSkillBySlot(slot) is not { } skill || !IsPaid(hero, skill)) continue;
            if (skill.Script is WeaponChange { OtherWeapon: { } other }) reach = FMath.Max(reach, other.Info.DrawnReach);
            else if (canLeap && skill.Define.HasAimState) reach = FMath.Max(reach, skill.Info.AimMaxLimit);
        }
        return reach;
    }

    public static bool IsPaid(Character hero, SkillCondition skill) =>
        skill.Info.EnergyPerAtk > VFixedPoint.Zero ? hero.Info.Energy >= skill.Info.EnergyPerAtk : skill.Ammo?.CurAmmo > VFixedPoint.Zero;

    /// <summary>Whether a skill can hit at a distance: aimed skills up to their aiming range, area skills around the caster up to their radius.</summary>
    public static bool Reaches(SkillCondition skill, VFixedPoint distance)
    {
        if (TableAISkillReachScriptable.Get()?.GetData(skill.SkillID) is { } row)
        {
            if (distance < row.Nearest) return false;
            if (row.Farthest > VFixedPoint.Zero) return distance <= row.Farthest;
        }
        if (skill.Define.HasAimState) return distance <= skill.Info.DrawnReach + VFixedPoint.One;
        return skill.Define.TakeEffectType != "AOE" || distance <= skill.Info.AOEr;
    }
}
