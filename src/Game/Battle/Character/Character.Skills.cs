using DravGame.Skill;

namespace DravGame;

// Access to a character's skills and buffs for other classes.
public partial class Character
{
    public SkillCondition? CurrentSkill => SkillComp?.CurrentSkill;

    public SkillCondition? GetSkillByID(int id) => SkillComp?.GetSkillByID(id);
    public SkillCondition? GetSkillBySlot(int slot) => SkillComp?.GetSkillBySlot(slot);
    public bool HasSkill(int id) => SkillComp?.HasSkill(id) ?? false;

    public SkillInstance? TriggerSkill(int slot) => GetSkillBySlot(slot) is { } skill ? TriggerSkill(skill) : null;
    public SkillInstance? TriggerSkill(SkillCondition condition) => SkillComp?.TriggerSkill(condition);
    public void ExchangeSkill(int slotA, int slotB) => SkillComp?.ExchangeSkill(slotA, slotB);
    public bool DetachSkill(int slot) => SkillComp?.DetachSkillBySlot(slot) ?? false;

    /// <param name="clearCD">True to refill the magazines of all skills; false to keep the shots that are left, and the progress of the next one.</param>
    public void ResetAllSkills(bool clearCD) => SkillComp?.ResetAllSkills(clearCD);

    public void ReloadAllSkills() => SkillComp?.ReloadAllSkills();

    public void Addbuff(BuffInstance buff) => SkillComp?.Addbuff(buff);

    /// <summary>Returns the newest buff with that id, even a finished one; null for none.</summary>
    /// <param name="caster">
    /// Caster who must have added the buff; null for anybody. Buffs of several casters stay apart only if their row has
    /// <see cref="TableSkillBuff.IsSuperposition"/>. Otherwise the last caster takes the buff over.
    /// </param>
    public BuffInstance? FindBuff(int buffID, Character? caster = null) => SkillComp?.FindBuff(buffID, caster);
}
