using DravGame.Skill;
using DravGame.Skill.SkillScript;

namespace DravGame;

/// <summary>How far computer heroes attack.</summary>
static class AttackReach
{
    const int SlotCount = 4;

    /// <summary>Whose weapon reaches no farther fights hand to hand.</summary>
    static readonly VFixedPoint armsLength = VFixedPoint.Create(4);

    public static bool IsHandToHand(SkillCondition weapon) => weapon.Info.AimMaxLimit is var reach && reach > VFixedPoint.Zero && reach <= armsLength;

    /// <summary>That of the weapon. Who fights hand to hand leaps at a hero with whatever skill is ready.</summary>
    public static VFixedPoint Of(Character hero, Character enemy)
    {
        if (hero.GetSkillBySlot(Character.MainSkillSlot) is not { } weapon) return VFixedPoint.Zero;
        VFixedPoint reach = Drawn(weapon);
        if (enemy.Type != CharacterType.Player || !IsHandToHand(weapon)) return reach;
        for (int slot = Character.MainSkillSlot + 1; slot <= SlotCount; slot++)
        {
            if (hero.GetSkillBySlot(slot) is { Define.HasAimState: true } skill && IsPaid(hero, skill)) reach = FMath.Max(reach, skill.Info.AimMaxLimit);
        }
        return reach;
    }

    /// <summary>Who holds one up strikes nobody.</summary>
    public static bool IsGuard(SkillCondition skill) => skill.Define.GetScriptType() == typeof(ShieldBuild);

    public static bool IsPaid(Character hero, SkillCondition skill) =>
        skill.Info.EnergyPerAtk > VFixedPoint.Zero ? hero.Info.Energy >= skill.Info.EnergyPerAtk : skill.Ammo?.CurAmmo > VFixedPoint.Zero;

    /// <summary>Blows around the caster reach as far as their area, those that are aimed as far as their aim.</summary>
    public static bool Reaches(SkillCondition skill, VFixedPoint distance)
    {
        if (skill.Define.HasAimState) return distance <= Drawn(skill) + VFixedPoint.One;
        return skill.Define.TakeEffectType != "AOE" || distance <= skill.Info.AOEr;
    }

    /// <summary>A bow at rest reaches nowhere.</summary>
    static VFixedPoint Drawn(SkillCondition skill) =>
        skill.Info.AimMaxLimit - (skill.Info.Mod?[SkillPropertyType.AimMaxLimit] ?? VFixedPoint.Zero);
}
