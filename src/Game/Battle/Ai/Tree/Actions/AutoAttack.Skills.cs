using System;
using System.Linq;

namespace DravGame.AI.BTAction;

// Chooses the weapon or skill with which a computer player attacks.
public sealed partial class AutoAttack
{
    const int SlotCount = 5;

    /// <summary>Share of full health below which a hero heals during a fight.</summary>
    static readonly VFixedPoint hurt = VFixedPoint.Create(0.7f);

    /// <summary>Share of full health below which a hero heals outside of a fight.</summary>
    static readonly VFixedPoint scratched = VFixedPoint.Create(0.9f);

    readonly Func<int, bool>?[] skillCheckList = new Func<int, bool>?[SlotCount];

    /// <summary>Slots of a computer player's skills, the most important last. Skills that come before the main weapon in this list are never used.</summary>
    int[] skillPriorityList = [];

    /// <summary>Adds a condition for using the skill in a slot. Of several conditions the last one decides.</summary>
    public void AddSkillCheck(int weaponSlot, Func<int, bool> check)
    {
        if ((uint)weaponSlot < SlotCount) skillCheckList[weaponSlot] += check;
    }

    public void RemoveSkillCheck(int weaponSlot, Func<int, bool> check)
    {
        if ((uint)weaponSlot < SlotCount) skillCheckList[weaponSlot] -= check;
    }

    void InitSkillPriorityList()
    {
        if (TableAISkillScriptable.Get()?.GetData(AIOwner.CharacterID) is not { } row)
        {
            MDebug.LogError($"Character_ID:{AIOwner.CharacterID} need config AISkill Table".Colored(Colors.red));
            return;
        }
        int[] places = [row.Priority0, row.Priority1, row.Priority2, row.Priority3];
        int[] slots = [Character.MainSkillSlot, row.Skill1, row.Skill2, row.Skill3];
        skillPriorityList = new int[places.Count(static place => place > 0)];
        for (int i = 0; i < places.Length; i++)
        {
            if (places[i] > skillPriorityList.Length)
            {
                MDebug.LogError("AI Skill 表的 Priority 属性不连续 for CharacterID: " + AIOwner.CharacterID);
                return;
            }
            if (places[i] > 0) skillPriorityList[places[i] - 1] = slots[i];
        }
    }

    bool IsHurt() => AIOwner.HpPercent < hurt || AIOwner.IsOutOfBattle && AIOwner.HpPercent < scratched;

    int ChooseWeaponSlot()
    {
        TableAISkill? limits = AIOwner.Engine.Mode is LevelMode.IO or LevelMode.Rank ? TableAISkillScriptable.Get()?.GetData(AIOwner.CharacterID) : null;
        for (int i = skillPriorityList.Length - 1; i >= 0 && skillPriorityList[i] != Character.MainSkillSlot; i--)
        {
            int slot = skillPriorityList[i];
            if (CanUseSkill(slot) && AIOwner.Level >= LeastLevel(limits, slot)) return slot;
        }
        return Character.MainSkillSlot;
    }

    /// <summary>Returns the hero level from which computer players use a skill; 0 in modes where heroes do not level up.</summary>
    static int LeastLevel(TableAISkill? limits, int slot)
    {
        if (limits is null) return 0;
        return slot == limits.Skill1 ? limits.SkillLimitLevel1 : slot == limits.Skill2 ? limits.SkillLimitLevel2
            : slot == limits.Skill3 ? limits.SkillLimitLevel3 : 0;
    }

    bool CanUseSkill(int slot)
    {
        if (AIOwner.GetSkillBySlot(slot) is not { } skill || !AttackReach.IsPaid(AIOwner, skill)) return false;
        if (skill.Define.IsForTheHurt && !IsHurt()) return false;
        if (Target is not null && (Target.Position - AIOwner.Position).magnitude is var distance
            && !(AttackReach.Reaches(skill, distance) && skill.Script.IsWorthCasting(distance)
                && skill.Calculator?.Allows(AIOwner, AimAt(Target, skill, VFixedPoint.Zero)) != false)) return false;
        return (uint)slot >= SlotCount || skillCheckList[slot]?.Invoke(slot) != false;
    }
}
