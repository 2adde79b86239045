using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>What buffs are told of the fight. Of one character's buffs the newest hears first.</summary>
public sealed partial class BuffMgr
{
    /// <summary>Before the damage is dealt, on the buffs of the one who hits and of the victim; they may change it.</summary>
    public static readonly Action<BuffInstance, Damage>
        EventWillMakeDamage = static (buff, damage) => buff.Script.OnMakeDamage(damage),
        EventWillTakeDamage = static (buff, damage) => buff.Script.BeforeTakeDamage(damage);

    /// <summary>After the victim's health has changed.</summary>
    public static readonly Action<BuffInstance, Damage> EventDamageTaken = static (buff, damage) => buff.Script.OnDamageTaken(damage);

    /// <summary>With the victim.</summary>
    public static readonly Action<BuffInstance, Character> EventKill = static (buff, victim) => buff.Script.OnKill(victim);

    /// <summary>With the killer and the victim.</summary>
    public static readonly Action<BuffInstance, Character?, Character> EventAssist =
        static (buff, killer, victim) => buff.Script.OnAssist(killer, victim);

    public static readonly Action<BuffInstance>
        EventLevelUp = static buff => buff.Script.LevelUp(),
        EventFortChange = static buff => buff.Script.OnFortTransState();

    /// <summary>With the slot and the skill's id.</summary>
    public static readonly Action<BuffInstance, int, int>
        EventAttach = static (buff, slot, skillId) => buff.Script.SkillAttached(slot),
        EventDetach = static (buff, slot, skillId) => buff.Script.SkillDetached(slot),
        EventEnterAttack = static (buff, slot, skillId) => buff.Script.OnCastSkill(slot, skillId),
        EventFinishAttack = static (buff, slot, skillId) => buff.Script.OnFinishSkill(slot, skillId);

    /// <summary>With the slot and the change.</summary>
    public static readonly Action<BuffInstance, int, VFixedPoint> EventAmmoChanged =
        static (buff, slot, change) => buff.Script.OnAmmoChanged(slot, change);

    const int AllScreenEffects = -1;

    /// <summary>The one record of every icon event.</summary>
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

    /// <summary>Those that run, newest first.</summary>
    public static AttachedBuffs BuffsOf(Character? target) => new(target?.SkillComp?.GetAttachedBuffs());

    /// <summary>Buffs may come and go during the walk: it does not meet those that come.</summary>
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

    /// <summary>The view has moved to another hero. What buffs show depends on whose view it is, so all of it is shown anew.</summary>
    internal void ShowToNewViewer()
    {
        BattleEvents.InBattleScreenEffectHide.Trigger(AllScreenEffects);
        foreach (Character hero in Engine.GetCharacters(CharacterType.Player)) BattleEvents.MainPlayerBuffUIClear.Trigger(hero);
        foreach (Character hero in Engine.GetCharacters(CharacterType.Player))
        {
            foreach (BuffInstance? buff in GetAttachedBuffs(hero))
            {
                if (buff is not { IsFinished: false }) continue;
                ShowIcon(buff, buff.CurrentStackCount, buff.Duration - buff.TimePassed);
                buff.Script.ShowToViewer();
            }
        }
    }

    /// <param name="stacks">0 takes the icon away.</param>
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
