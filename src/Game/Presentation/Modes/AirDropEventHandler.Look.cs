/*
 * Puts a crate tip's own text on the battle panel if the tip asks for it, and adds a general hint
 * once per handler in survival mode.
 */
namespace DravGame;

// Tells players about the crates that are dropped.
public sealed partial class AirDropEventHandler
{
    const int FirstDropTip = 405;

    bool isFirstAirDrop = true;

    void Announce(AirDropTextTip tip)
    {
        if (tip.IsTriggerTip)
            DravUIManager.Instance.m_BattleMainUI.Live()?.AirDropItemPanel.Live()?.ShowTipText(StringMgr.GetStrByID(eStringTypeEnum.Event, tip.TipID));
        // Reached even when the tip shows no text itself, so the first survival announcement of
        // either kind uses up the hint.
        if (!isFirstAirDrop || Engine.Mode != LevelMode.Survival) return;
        isFirstAirDrop = false;
        BattleEvents.ShowBattleTips.Trigger(TipsType.LeftHint, StringMgr.GetStrByID(eStringTypeEnum.Event, FirstDropTip), null);
    }
}
