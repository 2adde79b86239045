using System;
using System.Collections.Generic;
using DravGame.Skill;

namespace DravGame;

/// <summary>The skills of a character, by id and by slot, and the buffs that it carries.</summary>
public partial class SkillComponent(Character owner) : CharComponent(owner, ComponentType.Skill)
{
    /// <summary>First slot for skills without a button.</summary>
    const int FirstFreeSlot = 9;

    const int NoSlot = SkillCondition.InvalidSlot;

    readonly Dictionary<int, SkillCondition> skillsWithID = new();
    readonly Dictionary<int, SkillCondition> skillsWithSlot = new();

    /// <summary>Skills of the character in the order in which they were added, which is also the order of their updates.</summary>
    readonly List<SkillCondition> skills = new();

    /// <summary>Buffs of the character, oldest first. A removed buff leaves a null until the next update, since loops over the list may remove buffs.</summary>
    readonly List<BuffInstance?> buffs = new();

    public override void Init()
    {
        base.Init();
        List<TableSkill> rows = Owner.Info.Define.Skills;
        int freeSlot = FirstFreeSlot;
        foreach (TableSkill row in rows)
        {
            if (!Owner.Info.Define.SlotMapping.TryGetValue(row.ID, out int slot)) slot = freeSlot++;
            if (SkillCondition.Create(Owner, row.ID, slot, false) is { } skill) AttachSkillInternalNoCheck(slot, skill, false);
        }
        foreach (TableSkill row in rows)
        {
            if (row.ReloadFor > 0) GetSkillByID(row.ReloadFor)?.SetReloadSkill(row.ID);
        }
    }

    public override void Update(VFixedPoint dt)
    {
        for (int i = 0; i < skills.Count; i++) skills[i].OnUpdate(dt);
        buffs.RemoveAll(static buff => buff is null);
        Owner.MoveSpeed = Owner.Info[CharacterPropertyType.SPD] * SkillSpeedRation;
    }

    public override void Clear()
    {
        base.Clear();
        RemoveAllBuffs();
        PutSkillsBack();
        StopAllSkills();
        ForeachSkillsDo(static skill => skill.Fx.CallSafely(static fx => fx.ReleaseAll()));
    }

    /// <summary>
    /// Gives a hero who has changed weapons the first one again. The buff that belongs to the other weapon has ended, and by it some skills tell which weapon
    /// is in hand.
    /// </summary>
    void PutSkillsBack()
    {
        for (int i = 0; i < skills.Count; i++)
        {
            SkillCondition skill = skills[i];
            if (skill.DefaultSlot is < Character.MainSkillSlot or > Character.LastHandSlot || skill.Slot == skill.DefaultSlot) continue;
            ExchangeSkill(skill.DefaultSlot, skill.Slot);
            Owner.AnimComp.CallSafely(static model => model.ShowGun(isSniper: false));
        }
    }

    /// <summary>Ends all casts and buffs, also for a character that leaves the match alive.</summary>
    public override void OnDestroy() => Clear();

    /// <summary>Resets skills and buffs when the character enters the match, at its spawn and at every revival.</summary>
    public void OnCharacterReset()
    {
        Clear();
        ResetAllSkills(true);
        FirePassiveBuffs();
    }

    /// <summary>Casts the skill that some units have for the moment of their death.</summary>
    public void OnCharacterWillDie()
    {
        if (Owner.Type == CharacterType.Player && !Owner.CanRevive) return;
        if (Owner.Info.UI is { } ui && GetSkillByID(ui.DeadSkillID) is { } skill) TriggerSkill(skill);
    }

    public SkillCondition? GetSkillBySlot(int slot) => skillsWithSlot.GetValueOrDefault(slot);
    public SkillCondition? GetSkillByID(int skillID) => skillsWithID.GetValueOrDefault(skillID);
    public bool HasSkill(int skillID) => skillsWithID.ContainsKey(skillID);
    public List<SkillCondition> GetAllSkills() => new(skills);

    /// <summary>Makes a skill without giving it to the character yet.</summary>
    public SkillCondition? LoadSkill(int id, int defaultSlot, bool detachAfterFinish) =>
        SkillCondition.Create(Owner, id, defaultSlot, detachAfterFinish);

    public bool AttachSkill(int slot, SkillCondition skill)
    {
        ArgumentNullException.ThrowIfNull(skill);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(slot);
        return AttachSkillInternal(slot, skill);
    }

    /// <summary>Puts a skill into a slot and removes the skill that was there. False when the character already has the skill.</summary>
    public bool AttachSkillInternal(int slot, SkillCondition skill)
    {
        if (skills.Contains(skill) || HasSkill(skill.SkillID)) return false;
        if (GetSkillBySlot(slot) is { } holder)
        {
            holder.Abort();
            DetachSkill(holder);
        }
        AttachSkillInternalNoCheck(slot, skill, false);
        return true;
    }

    public void AttachSkillInternalNoCheck(int slot, SkillCondition skill, bool isDynamic)
    {
        if (slot != NoSlot) skillsWithSlot[slot] = skill;
        skills.Add(skill);
        skillsWithID[skill.SkillID] = skill;
        skill.Attach(slot);
    }

    public bool DetachSkill(SkillCondition skill)
    {
        if (!skillsWithID.Remove(skill.SkillID)) return false;
        skills.Remove(skill);
        if (skill.Slot != NoSlot)
        {
            skillsWithSlot.Remove(skill.Slot);
            skill.Detach();
        }
        return true;
    }

    public bool DetachSkillBySlot(int slot) => GetSkillBySlot(slot) is { } skill && DetachSkill(skill);

    public void ExchangeSkill(int slotA, int slotB)
    {
        if (slotA == slotB || Owner.GetSkillBySlot(slotA) is not { } first || Owner.GetSkillBySlot(slotB) is not { } second) return;
        if (!skills.Contains(first) || !skills.Contains(second)) return;
        first.Detach();
        second.Detach();
        skillsWithSlot[slotB] = first;
        skillsWithSlot[slotA] = second;
        first.Attach(slotB);
        second.Attach(slotA);
    }

    /// <summary>Calls an action for every skill of the character, also for skills that are added meanwhile.</summary>
    public void ForeachSkillsDo(Action<SkillCondition> action)
    {
        for (int i = 0; i < skills.Count; i++) action(skills[i]);
    }

    public void StopAllSkills() => ForeachSkillsDo(static skill => skill.Abort());

    public void ReloadAllSkills() => ForeachSkillsDo(static skill =>
    {
        if (skill.Ammo is { } ammo) ammo.LeftRegainTime = VFixedPoint.Zero;
    });

    /// <param name="clearCD">True to refill the magazines of all skills; false to keep the shots that are left, and the progress of the next one.</param>
    public void ResetAllSkills(bool clearCD)
    {
        if (clearCD) ForeachSkillsDo(static skill => skill.Ammo?.Reset(true));
        else ForeachSkillsDo(static skill => skill.Ammo?.Reset(false));
    }

    public void Addbuff(BuffInstance buff) => buffs.Add(buff);

    public bool RemoveBuff(BuffInstance buff)
    {
        int index = buffs.IndexOf(buff);
        if (index < 0) return false;
        buffs[index] = null;
        return true;
    }

    /// <summary>Turns states on again that something else has turned off, for as long as buffs of the character still demand them.</summary>
    public void RenewStates(params ReadOnlySpan<CharacterStateType> states)
    {
        // A state that turns on ends skills, which may add and remove buffs.
        for (int i = 0; i < buffs.Count; i++)
        {
            foreach (CharacterStateType state in states) buffs[i]?.Renew(state);
        }
    }

    /// <summary>Returns the character's newest buff with that id; null for none.</summary>
    /// <param name="caster">Caster who must have added the buff; null for anybody.</param>
    public BuffInstance? FindBuff(int buffID, Character? caster = null)
    {
        for (int i = buffs.Count - 1; i >= 0; i--)
        {
            if (buffs[i] is { } buff && buff.Info.ID == buffID && (caster is null || buff.FromCharacter == caster)) return buff;
        }
        return null;
    }

    /// <summary>Returns the list of the character's buffs itself, not a copy. Removed buffs are null in it.</summary>
    public List<BuffInstance?> GetAttachedBuffs() => buffs;

    public void RemoveAllAttachedBuffs()
    {
        EndBuffs();
        // Buffs that were added while the others ended must end, too: otherwise their effects would go on without a buff.
        EndBuffs();
        buffs.Clear();
    }

    void EndBuffs()
    {
        for (int i = buffs.Count - 1; i >= 0; i--)
        {
            // A buff that ends may remove others from the list.
            if (i < buffs.Count) buffs[i]?.Abort();
        }
    }

    public void RemoveAllBuffs()
    {
        RemoveAllAttachedBuffs();
        Owner.TurnOffAllStates();
    }

    public void FirePassiveBuffs()
    {
        List<int> passiveBuffs = Owner.Info.PassiveBuffs;
        for (int i = 0; i < passiveBuffs.Count; i++) Owner.Engine.BuffMgr.AddBuff(Owner, Owner, passiveBuffs[i], 0, false);
    }

    /// <summary>Gives the character the talent that the player has chosen for a level.</summary>
    public void FireLevelTalent(int level, int buffID) =>
        Owner.Engine.MapScript?.GetLogicComponent<GameLogicInBattleTalents>()?.AttachTalent(Owner, level, buffID);
}
