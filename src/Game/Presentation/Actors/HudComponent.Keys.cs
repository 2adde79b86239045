namespace DravGame;

/// <summary>What the map allows this client's hero to do, shown at the player's keys.</summary>
public partial class HudComponent
{
    MainUI? MyHud => Owner.IsMainChar ? DravUIManager.Instance.m_BattleMainUI.Live() : null;

    /// <summary>The key that fires a switch; without one it is hidden.</summary>
    public void ShowTriggerButton(PlayerControllableArea? area)
    {
        if (MyHud?.Joysticks.Live()?.ActiveTriggerButton.Live() is not { } button) return;
        if (area?.ActiveIcon is { } icon) button.SetIcon(icon);
        button.SetActive(area is not null);
    }

    /// <summary>Where nobody may fight neither weapons nor items can be used.</summary>
    public void SetArmed(bool isArmed)
    {
        if (MyHud is not { } hud) return;
        hud.Joysticks.Live()?.SetWeaponJoystickActive(isArmed);
        if (hud.RootItem.Live() is { } items) items.Active = isArmed;
    }
}
