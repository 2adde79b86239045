using DravGame.Skill.SkillScript;

namespace DravGame;

/// <summary>Some heroes plant themselves to fight. They cannot walk until they use the same skill again.</summary>
static class PlantedStance
{
    /// <summary>The order that ends it. Null for whoever stands free, or has to wait for the skill.</summary>
    public static WeaponOper? Leave(Character hero)
    {
        for (int slot = Character.MainSkillSlot; slot <= Character.LastHandSlot && hero.Info.IsFortState; slot++)
        {
            if (hero.GetSkillBySlot(slot) is { } skill && skill.Define.GetScriptType() == typeof(FortState) && AttackReach.IsPaid(hero, skill))
                return new WeaponOper { WeaponSlot = slot, IsValidDrag = true, LockedCharacterIndex = -1, InputType = (int)InputType.Up };
        }
        return null;
    }
}
