using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>
/// What a buff does when its row names no script, which is what the row's effects say, and the base of all scripts. Each
/// buff has a script object of its own: its fields last as long as the buff. Any hook may add and end buffs, its own too.
/// </summary>
public class BaseBuffScript
{
    readonly List<BuffActionBase> effects = new(4);

    public BuffInstance HostBuff { get; private set; } = null!;
    public TableSkillBuff Info => HostBuff.Info;
    public int BuffID => Info.ID;
    public int StackCount => HostBuff.CurrentStackCount;

    /// <summary>The row's numbers for its script.</summary>
    public VFixedPoint Arg(int place) => place switch
    {
        0 => Info.bScriptArg0,
        1 => Info.bScriptArg1,
        2 => Info.bScriptArg2,
        3 => Info.bScriptArg3,
        _ => Info.bScriptArg4,
    };

    /// <summary>Who added the buff last.</summary>
    public Character? Caster => HostBuff.FromCharacter;

    /// <summary>Who carries it.</summary>
    public Character Target => HostBuff.Target;

    /// <summary>Once, before everything else.</summary>
    public virtual void OnEnter() { }

    /// <summary>Shows what is for the carrier's viewer only: at the start, and again whenever the view has moved to another hero.</summary>
    public virtual void ShowToViewer() { }

    /// <summary>Each time the buff is added, the first included.</summary>
    public virtual void OnStack() { }

    /// <summary>At the start, and then at each interval of the row.</summary>
    public virtual void OnBuffInterval() { }

    /// <summary>For each character that the row's callback reached.</summary>
    public virtual void OnCharacterTriggerEvent(Character target) { }

    /// <summary>The last step; the effects are undone by then.</summary>
    public virtual void OnEnd() { }

    /// <summary>A skill of the carrier begins its attack.</summary>
    public virtual void OnCastSkill(int slot, int skillId) { }

    /// <summary>A skill of the carrier has finished its attack.</summary>
    public virtual void OnFinishSkill(int slot, int skillId) { }

    public virtual void OnAmmoChanged(int slot, VFixedPoint ammoChanged) { }
    public virtual void OnLevelUp() { }

    /// <summary>The carrier is about to hurt somebody; the amount is above 0 and may be changed.</summary>
    public virtual void OnMakeDamage(Damage damage) { }

    /// <summary>The carrier is about to be hurt or healed; the buff's own shield has taken its part.</summary>
    public virtual void OnTakeDamage(Damage damage) { }

    /// <summary>The carrier's health has changed.</summary>
    public virtual void OnDamageTaken(Damage damage) { }

    public virtual void OnKill(Character victim) { }
    public virtual void OnAssist(Character? killer, Character victim) { }

    /// <summary>The carrier has taken or left its fort stance.</summary>
    public virtual void OnFortTransState() { }

    /// <summary>Applies the effects once more: each stack and each interval adds to what is there.</summary>
    public virtual void OnFireBuffAction()
    {
        if (effects.Count == 0)
        {
            foreach (TableSkillBuffEffect effect in Info.EffectParams) CreateAction(effect.Type, effect);
        }
        // An effect that ends the buff empties the list.
        for (int i = 0; i < effects.Count; i++) effects[i].Run();
    }

    /// <summary>Undoes whatever can be undone of them.</summary>
    public virtual void OnStopBuffAction()
    {
        for (int i = 0; i < effects.Count; i++)
        {
            effects[i].Exit();
            HostBuff.Manager.GetActionPool(effects[i].Type).Recycle(effects[i]);
        }
        effects.Clear();
    }

    /// <summary>Adds a buff in the name of whoever added this one.</summary>
    public void AddBuff(Character? target, int buffId) => HostBuff.Manager.AddBuff(Caster, target, buffId, HostBuff.FromSkillID, false);

    public void RemoveBuff(Character? target, int buffId) => HostBuff.Manager.RemoveBuff(target, buffId);
    public bool HasBuff(Character? target, int buffId) => HostBuff.Manager.IsCharacterHasBuff(target, buffId);

    /// <summary>Ends this buff, or of several side by side the newest.</summary>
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

    /// <summary>What changes the skill of a slot follows whatever skill is there. Once the buff ends, nobody would undo it any more.</summary>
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
