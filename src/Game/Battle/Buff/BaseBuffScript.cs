using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>
/// Base class of all buff scripts, and the script of buffs whose row names none: it applies the effects in the row. Each buff has its own script object, whose
/// fields last as long as the buff. Every hook may add and end buffs, its own buff included.
/// </summary>
public class BaseBuffScript
{
    readonly List<BuffActionBase> effects = new(4);

    public BuffInstance HostBuff { get; private set; } = null!;
    public TableSkillBuff Info => HostBuff.Info;
    public int BuffID => Info.ID;
    public int StackCount => HostBuff.CurrentStackCount;

    /// <summary>Returns an argument for the script from the buff's table row.</summary>
    public VFixedPoint Arg(int place) => place switch
    {
        0 => Info.bScriptArg0,
        1 => Info.bScriptArg1,
        2 => Info.bScriptArg2,
        3 => Info.bScriptArg3,
        _ => Info.bScriptArg4,
    };

    /// <summary>The character who added the buff last; null for none.</summary>
    public Character? Caster => HostBuff.FromCharacter;

    /// <summary>The character who carries the buff.</summary>
    public Character Target => HostBuff.Target;

    /// <summary>Called once when the buff starts, before all other hooks.</summary>
    public virtual void OnEnter() { }

    /// <summary>
    /// Shows what is visible only while the screen follows the buff's carrier. Called at the start, and again whenever the screen follows another hero.
    /// </summary>
    public virtual void ShowToViewer() { }

    /// <summary>Called each time the buff is added, the first time included.</summary>
    public virtual void OnStack() { }

    /// <summary>Called at the start and then at each interval. Buffs without an interval in their row never call it.</summary>
    public virtual void OnBuffInterval() { }

    /// <summary>
    /// Called for each character in the buff's reach, at the moment that the buff's row names: for example at the start, at each interval or at the end.
    /// </summary>
    public virtual void OnCharacterTriggerEvent(Character target) { }

    /// <summary>Called when the buff has ended and its effects have been reverted.</summary>
    public virtual void OnEnd() { }

    /// <summary>Called when a skill of the buff's carrier begins its attack.</summary>
    public virtual void OnCastSkill(int slot, int skillId) { }

    /// <summary>Called when a skill of the buff's carrier has finished its attack.</summary>
    public virtual void OnFinishSkill(int slot, int skillId) { }

    public virtual void OnAmmoChanged(int slot, VFixedPoint ammoChanged) { }
    public virtual void OnLevelUp() { }

    /// <summary>Called before the buff's carrier damages a character. The amount of damage is above 0 and may be changed.</summary>
    public virtual void OnMakeDamage(Damage damage) { }

    /// <summary>Called before the carrier is damaged or healed. A shield that this buff gives has already reduced the damage.</summary>
    public virtual void OnTakeDamage(Damage damage) { }

    /// <summary>Called after the buff carrier's health has changed.</summary>
    public virtual void OnDamageTaken(Damage damage) { }

    public virtual void OnKill(Character victim) { }
    public virtual void OnAssist(Character? killer, Character victim) { }

    /// <summary>Called when the buff's carrier has entered or left the stance in which it fights without being able to walk.</summary>
    public virtual void OnFortTransState() { }

    /// <summary>Applies the buff's effects. Called, for example, when the buff starts, gains a stack or reaches an interval; the changes add up.</summary>
    public virtual void OnFireBuffAction()
    {
        if (effects.Count == 0)
        {
            foreach (TableSkillBuffEffect effect in Info.EffectParams) CreateAction(effect.Type, effect);
        }
        // Running an effect can end the buff, which clears the list of effects: hence the index loop.
        for (int i = 0; i < effects.Count; i++) effects[i].Run();
    }

    /// <summary>Reverts all effects of the buff that can be reverted, and releases them.</summary>
    public virtual void OnStopBuffAction()
    {
        for (int i = 0; i < effects.Count; i++)
        {
            effects[i].Exit();
            HostBuff.Manager.GetActionPool(effects[i].Type).Recycle(effects[i]);
        }
        effects.Clear();
    }

    /// <summary>Adds another buff on behalf of the character who added this buff.</summary>
    public void AddBuff(Character? target, int buffId) => HostBuff.Manager.AddBuff(Caster, target, buffId, HostBuff.FromSkillID, false);

    public void RemoveBuff(Character? target, int buffId) => HostBuff.Manager.RemoveBuff(target, buffId);
    public bool HasBuff(Character? target, int buffId) => HostBuff.Manager.IsCharacterHasBuff(target, buffId);

    /// <summary>Ends this buff. If the carrier has several buffs with the same ID, the newest of them ends instead.</summary>
    public void Abort()
    {
        if (!HostBuff.IsFinished) RemoveBuff(Target, BuffID);
    }

    /// <summary>Adds to an attribute of the carrier until the buff ends.</summary>
    public void ApplyCharacterMod(CharacterPropertyType type, VFixedPoint value)
    {
        var action = effects.Find(static effect => effect is BuffActionModCharacter) ?? CreateAction(BuffActionType.CharMod, null);
        ((BuffActionModCharacter)action).Mod(type, value);
    }

    internal void Enter(BuffInstance buff)
    {
        HostBuff = buff;
        buff.Effect.CallSafely(static (effect, buff) => effect.PlayEffect(buff), buff);
        OnEnter();
        if (!buff.IsFinished) ShowToViewer();
    }

    internal void BeforeTakeDamage(Damage damage)
    {
        for (int i = 0; i < effects.Count; i++) effects[i].OnTakeDamage(damage);
        OnTakeDamage(damage);
    }

    internal void LevelUp()
    {
        if (!HostBuff.IsEnding && Array.Exists(Info.EffectParams, static effect => effect.IsEveryLevel))
        {
            OnStopBuffAction();
            OnFireBuffAction();
        }
        OnLevelUp();
    }

    /// <summary>
    /// Called when a skill was put into a slot. Applies the buff's effects on this slot to the skill, unless the buff is ending: nothing would revert them.
    /// </summary>
    internal void SkillAttached(int slot)
    {
        if (!HostBuff.IsEnding && slot == GetModSkillSlot()) OnFireBuffAction();
    }

    internal void SkillDetached(int slot)
    {
        if (slot == GetModSkillSlot()) OnStopBuffAction();
    }

    int GetModSkillSlot() => Array.Find(Info.EffectParams, static effect => effect.Type == BuffActionType.SlotMod)?.ArgInt ?? -1;

    BuffActionBase CreateAction(BuffActionType type, TableSkillBuffEffect? args)
    {
        BuffActionBase action = HostBuff.Manager.GetActionPool(type).Spawn();
        action.Init(HostBuff, args);
        effects.Add(action);
        return action;
    }
}
