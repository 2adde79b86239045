using DravGame.Skill;

namespace DravGame;

// The sticks belong to the hero's skills, and are gone while the hero is.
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
            stick.WeaponSlot = Character.MainSkillSlot + i;
            if (hero.GetSkillBySlot(stick.WeaponSlot) is { } skill) Tune(stick, skill);
        }
    }

    /// <summary>Each skill wants its own reach.</summary>
    static void Tune(WeaponJoystick stick, SkillCondition skill)
    {
        stick.WorldAimingRatio = skill.Define.JoystickSensitivity;
        stick.DragMinLimit = skill.Info.AimMinLimit.ToFloat;
        stick.DragMaxLimit = skill.Info.AimMaxLimit.ToFloat;
    }

    void OnPlayerAdd(Character hero)
    {
        if (hero.IsMainChar) Welcome(hero);
    }

    void OnCharacterDown(Character hero)
    {
        if (!hero.IsMainChar) return;
        JoystickFreeMove.ClearState();
        JoystickFreeMove.Object.Active = false;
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
        foreach (var stick in WeaponJoysticks)
            if (stick.WeaponSlot == skill.Slot) Tune(stick, skill);
    }
}
