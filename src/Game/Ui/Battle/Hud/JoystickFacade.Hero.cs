/*
 * Shows, hides and tunes the sticks as events of the main character arrive. Joining leads to
 * Welcome, which binds each weapon stick to a slot and gives it the settings of its skill. Going
 * down releases the sticks and hides the movement stick and the first weapon stick, which Return
 * shows again after a revival.
 */
using DravGame.Skill;

namespace DravGame;

// Connects the sticks on the screen to the skills of the hero. While the hero is down they are hidden.
public sealed partial class JoystickFacade
{
    EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.InBattlePlayerAdd, OnPlayerAdd },
        { BattleEvents.CharacterDie, (dead, _, _, _) => OnCharacterDown(dead) },
        { BattleEvents.CharacterDying, OnCharacterDown },
        { BattleEvents.CharacterRevive, OnCharacterRevive },
        { BattleEvents.FinishRevieTeamPlayer, OnTeamPlayerRevived },
        { BattleEvents.MainPlayerSkillAttached, OnSkillAttached },
    };

    void Welcome(Character hero)
    {
        ReInitWeaponJoysticks(hero);
        JoystickFreeMove.Object.Active = true;
        if (WeaponJoysticks is [var main, ..]) main.Object.Active = true;
    }

    void ReInitWeaponJoysticks(Character hero)
    {
        for (int i = 0; i < WeaponJoysticks.Length; i++)
        {
            WeaponJoystick stick = WeaponJoysticks[i];
            // Stick 0 serves the main skill slot, stick 1 the slot after it, and so on.
            // OnSkillAttached finds its stick by this number, so it is set even when the slot is
            // still empty.
            stick.WeaponSlot = Character.MainSkillSlot + i;
            if (hero.GetSkillBySlot(stick.WeaponSlot) is { } skill) Tune(stick, skill);
        }
    }

    /// <summary>Sets the sensitivity and the reach of a stick to those of its skill.</summary>
    static void Tune(WeaponJoystick stick, SkillCondition skill)
    {
        stick.WorldAimingRatio = skill.Define.JoystickSensitivity;
        stick.DragMinLimit = skill.Info.AimMinLimit.ToFloat;
        stick.DragMaxLimit = skill.Info.DrawnReach.ToFloat;
    }

    void OnPlayerAdd(Character hero)
    {
        if (hero.IsMainChar) Welcome(hero);
    }

    void OnCharacterDown(Character hero)
    {
        if (!hero.IsMainChar) return;
        // A skill that is still held must not be cast by a release after the revival.
        foreach (WeaponJoystick stick in WeaponJoysticks) stick.LetGo();
        JoystickFreeMove.ClearState();
        JoystickFreeMove.Object.Active = false;
        // Only the first weapon stick is switched off; the others have just been let go. An empty
        // array passes without an error.
        if (WeaponJoysticks is [var main, ..])
        {
            main.ClearState();
            main.Object.Active = false;
        }
        CancelAttckOper.Live()?.SetActive(false);
    }

    void OnCharacterRevive(Character hero)
    {
        if (hero.IsMainChar) Return();
    }

    void OnTeamPlayerRevived(Character? helper, Character hero, bool success)
    {
        // The event also reports failed attempts, after which the sticks must stay hidden.
        if (success && hero.IsMainChar) Return();
    }

    void Return()
    {
        JoystickFreeMove.Object.Active = true;
        if (WeaponJoysticks is not [var main, ..]) return;
        main.Object.Active = true;
        main.ClearState();
    }

    void OnSkillAttached(SkillCondition skill)
    {
        // A skill whose slot belongs to no stick changes nothing.
        foreach (var stick in WeaponJoysticks)
            if (stick.WeaponSlot == skill.Slot) Tune(stick, skill);
    }
}
