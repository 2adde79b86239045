using DravGame.Skill.SkillScript;

namespace DravGame;

/// <summary>Ends the planted stance, in which some heroes fight without being able to walk. A second use of the skill that began the stance ends it.</summary>
static class PlantedStance
{
    /// <summary>Returns the order that ends a hero's planted stance; null when the hero is not planted, or the stance's skill is not ready.</summary>
    public static WeaponOper? Leave(Character hero)
    {
        for (int slot = Character.MainSkillSlot; slot <= Character.LastHandSlot && hero.Info.IsFortState; slot++)
        {
            if (hero.GetSkillBySlot(slot) is { Script: FortState } skill && AttackReach.IsPaid(hero, skill))
                return new WeaponOper { WeaponSlot = slot, IsValidDrag = true, LockedCharacterIndex = -1, InputType = (int)InputType.Up };
        }
        return null;
    }
}
