using System;
using System.Collections.Generic;

namespace DravGame.Skill;

// Notifies buffs of events in the fight. Of one character's buffs the newest is notified first.
public sealed partial class BuffMgr
{
    /// <summary>Notifies the attacker's buffs before a hit. They may change the damage.</summary>
    public static readonly Action<BuffInstance, Damage> EventWillMakeDamage = static (buff, damage) => buff.Script.OnMakeDamage(damage);

    /// <summary>Notifies the victim's buffs before a hit. They may change the damage.</summary>
    public static readonly Action<BuffInstance, Damage> EventWillTakeDamage = static (buff, damage) => buff.Script.BeforeTakeDamage(damage);

    /// <summary>Notifies the victim's buffs after its health has changed.</summary>
    public static readonly Action<BuffInstance, Damage> EventDamageTaken = static (buff, damage) => buff.Script.OnDamageTaken(damage);

    /// <summary>Notifies the killer's buffs of a kill. The argument is the victim.</summary>
    public static readonly Action<BuffInstance, Character> EventKill = static (buff, victim) => buff.Script.OnKill(victim);

    /// <summary>Notifies the buffs of a character who assisted in a kill. The arguments are the killer and the victim.</summary>
    public static readonly Action<BuffInstance, Character?, Character> EventAssist =
        static (buff, killer, victim) => buff.Script.OnAssist(killer, victim);

    public static readonly Action<BuffInstance>
        EventLevelUp = static buff => buff.Script.LevelUp(),
        EventFortChange = static buff => buff.Script.OnFortTransState();

    /// <summary>Notifies a character's buffs that a skill was put into one of its slots. The arguments are the slot and the skill's ID.</summary>
    public static readonly Action<BuffInstance, int, int> EventAttach = static (buff, slot, skillId) => buff.Script.SkillAttached(slot);

    /// <summary>Notifies a character's buffs that a skill was taken out of one of its slots. The arguments are the slot and the skill's ID.</summary>
    public static readonly Action<BuffInstance, int, int> EventDetach = static (buff, slot, skillId) => buff.Script.SkillDetached(slot);

    /// <summary>Notifies a character's buffs that one of its skills begins its attack. The arguments are the skill's slot and ID.</summary>
    public static readonly Action<BuffInstance, int, int> EventEnterAttack = static (buff, slot, skillId) => buff.Script.OnCastSkill(slot, skillId);

    /// <summary>Notifies a character's buffs that one of its skills has finished its attack. The arguments are the skill's slot and ID.</summary>
    public static readonly Action<BuffInstance, int, int> EventFinishAttack = static (buff, slot, skillId) => buff.Script.OnFinishSkill(slot, skillId);

    /// <summary>Notifies a character's buffs that a skill has gained or lost ammunition. The arguments are the skill's slot and the change.</summary>
    public static readonly Action<BuffInstance, int, VFixedPoint> EventAmmoChanged =
        static (buff, slot, change) => buff.Script.OnAmmoChanged(slot, change);

    const int AllScreenEffects = -1;

    /// <summary>The event object that reports a buff icon to the screen. It is filled anew for each event.</summary>
    readonly UIEventBuffHUD eventBuffHUDArg = new();

    public void FireBuffEvents(Character? target, Action<BuffInstance> buffEvent)
    {
        foreach (BuffInstance buff in BuffsOf(target)) buffEvent(buff);
    }

    public void FireBuffEvents<T>(Character? target, Action<BuffInstance, T> buffEvent, T argument)
    {
        foreach (BuffInstance buff in BuffsOf(target)) buffEvent(buff, argument);
    }

    public void FireBuffEvents<T1, T2>(Character? target, Action<BuffInstance, T1, T2> buffEvent, T1 first, T2 second)
    {
        foreach (BuffInstance buff in BuffsOf(target)) buffEvent(buff, first, second);
    }

    /// <summary>Returns a character's running buffs, newest first.</summary>
    public static AttachedBuffs BuffsOf(Character? target) => new(target?.SkillComp?.GetAttachedBuffs());

    /// <summary>Enumerates buffs while others may be added and removed. Added ones are skipped.</summary>
    public struct AttachedBuffs(List<BuffInstance?>? buffs)
    {
        int next = buffs?.Count ?? 0;

        public BuffInstance Current { get; private set; } = null!;
        public readonly AttachedBuffs GetEnumerator() => this;

        public bool MoveNext()
        {
            while (--next >= 0)
            {
                if (next >= buffs!.Count || buffs[next] is not { IsFinished: false } buff) continue;
                Current = buff;
                return true;
            }
            return false;
        }
    }

    void OnEventDie(Character dead, Character? killer, Damage? damage, Character? actor)
    {
        if (killer is not null) FireBuffEvents(killer, EventKill, dead);
    }

    void OnEventAssistantKill(Character helper, Character? killer, Character dead) =>
        FireBuffEvents(helper, EventAssist, killer, dead);

    void OnEventlevelUp(Character hero) => FireBuffEvents(hero, EventLevelUp);

    /// <summary>
    /// Shows the buffs of all heroes again: when the screen follows another hero, since some are visible only on the followed one, and after catching up.
    /// </summary>
    internal void ShowAnew()
    {
        BattleEvents.InBattleScreenEffectHide.Trigger(AllScreenEffects);
        foreach (Character hero in Engine.GetCharacters(CharacterType.Player)) BattleEvents.MainPlayerBuffUIClear.Trigger(hero);
        foreach (Character hero in Engine.GetCharacters(CharacterType.Player))
        {
            foreach (BuffInstance? buff in GetAttachedBuffs(hero))
            {
                if (buff is not { IsFinished: false }) continue;
                ShowIcon(buff);
                buff.Script.ShowToViewer();
            }
        }
    }

    void ShowIcon(BuffInstance buff) => ShowIcon(buff, buff.CurrentStackCount, buff.Duration - buff.TimePassed);

    /// <param name="stacks">Number of stacks; 0 removes the icon.</param>
    void ShowIcon(BuffInstance buff, int stacks, VFixedPoint timeLeft)
    {
        if (buff.Info.BuffIcon == "") return;
        eventBuffHUDArg.ID = buff.Info.ID;
        eventBuffHUDArg.CurrentStackCount = stacks;
        eventBuffHUDArg.Target = buff.Target;
        eventBuffHUDArg.TimeLeft = timeLeft.ToFloat;
        eventBuffHUDArg.TimePassed = buff.TimePassed.ToFloat;
        BattleEvents.MainPlayerBuffHUD.Trigger(eventBuffHUDArg);
    }
}
