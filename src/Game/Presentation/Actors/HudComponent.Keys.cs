namespace DravGame;

// Shows and hides buttons of the HUD for the player's own hero: those of weapons and items, and the one that triggers the switch of an area.
public partial class HudComponent
{
    MainUI? MyHud => Owner.IsMainChar ? DravUIManager.Instance.m_BattleMainUI.Live() : null;

    /// <summary>Shows the button that triggers the switch of an area. Null hides the button.</summary>
    public void ShowTriggerButton(PlayerControllableArea? area)
    {
        if (MyHud?.Joysticks.Live()?.ActiveTriggerButton.Live() is not { } button) return;
        if (area?.ActiveIcon is { } icon) button.SetIcon(icon);
        button.SetActive(area is not null);
    }

    /// <summary>Shows or hides the buttons of weapons and items. They are hidden where fighting is forbidden.</summary>
    public void SetArmed(bool isArmed)
    {
        if (MyHud is not { } hud) return;
        hud.Joysticks.Live()?.SetWeaponJoystickActive(isArmed);
        if (hud.RootItem.Live() is { } items) items.Active = isArmed;
    }
}
