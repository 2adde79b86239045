using DravGame.Skill;

namespace DravGame;

// The sticks belong to the hero's skills, and are gone while the hero is.
public sealed partial class JoystickFacade
{
    (BattleEvent, MessageFunc)[] Heard =>
    [
        (BattleEvent.InBattlePlayerAdd, OnPlayerAdd),
        (BattleEvent.CharacterDie, OnCharacterDown),
        (BattleEvent.CharacterDying, OnCharacterDown),
        (BattleEvent.CharacterRevive, OnCharacterRevive),
        (BattleEvent.FinishRevieTeamPlayer, OnTeamPlayerRevived),
        (BattleEvent.MainPlayerSkillAttached, OnSkillAttached),
    ];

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
            stick.WeaponSlot = i == 0 ? Character.MainSkillSlot : hero.GetSkillByID(hero.Info.UI?.GetSkillID(i) ?? 0)?.Slot ?? SkillCondition.InvalidSlot;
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

    void OnPlayerAdd(Message message)
    {
        if (message.GetParam(0) is Character { IsMainChar: true } hero) Welcome(hero);
    }

    void OnCharacterDown(Message message)
    {
        if (message.GetParam(0) is not Character { IsMainChar: true }) return;
        JoystickFreeMove.ClearState();
        JoystickFreeMove.Object.Active = false;
        if (WeaponJoysticks is [var main, ..])
        {
            main.ClearState();
            main.Object.Active = false;
        }
        CancelAttckOper.Live()?.SetActive(false);
    }

    void OnCharacterRevive(Message message)
    {
        if (message.GetParam(0) is Character { IsMainChar: true }) Return();
    }

    void OnTeamPlayerRevived(Message message)
    {
        if (message.GetParam<bool>(2) && message.GetParam(1) is Character { IsMainChar: true }) Return();
    }

    void Return()
    {
        JoystickFreeMove.Object.Active = true;
        if (WeaponJoysticks is not [var main, ..]) return;
        main.Object.Active = true;
        main.ClearState();
    }

    void OnSkillAttached(Message message)
    {
        if (message.GetParam(0) is not SkillCondition skill) return;
        foreach (var stick in WeaponJoysticks)
            if (stick.WeaponSlot == skill.Slot) Tune(stick, skill);
    }
}
