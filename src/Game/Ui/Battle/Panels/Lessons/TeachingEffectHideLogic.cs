using Engine.Ui;

namespace DravGame;

/// <summary>Hides an element of a lesson while the player reads the menu, the heroes' page, the bag or the large map.</summary>
public sealed class TeachingEffectHideLogic : SceneComponent
{
    /// <summary>Whether the menu or the heroes' page is open, so that the lesson's element is hidden.</summary>
    bool isCovered;

    /// <summary>Whether the lesson's element is shown again when the menu or the heroes' page closes.</summary>
    bool isWanted;

    static bool IsPageOpen =>
        DravUIManager.Instance.m_BattleMainUI.Live()?.Settings is { Object.Active: true } || DravUIManager.Instance.IExistPanel("HeroPopupPanel");

    /// <summary>Shows or hides an object for a lesson. An element that the menu or the heroes' page hides now changes when that has closed.</summary>
    public static void Switch(SceneObject element, bool isOn)
    {
        if (element.Get<TeachingEffectHideLogic>() is { isCovered: true } hidden) hidden.isWanted = isOn;
        else element.Active = isOn;
    }

    public override void OnCreated()
    {
        MessageManager.RegistMessage(MessageLocal.OpenSettingPanel, Hide);
        MessageManager.RegistMessage(MessageLocal.OpenInfoPanel, Hide);
        MessageManager.RegistMessage(MessageLocal.CloseSettingPanel, Show);
        MessageManager.RegistMessage(MessageLocal.CloseInfoPanel, Show);
        // A lesson goes on behind the menu, and may show this element for the first time there.
        if (IsPageOpen) Hide();
    }

    public override void OnDestroyed()
    {
        MessageManager.UnRegistMessage(MessageLocal.OpenSettingPanel, Hide);
        MessageManager.UnRegistMessage(MessageLocal.OpenInfoPanel, Hide);
        MessageManager.UnRegistMessage(MessageLocal.CloseSettingPanel, Show);
        MessageManager.UnRegistMessage(MessageLocal.CloseInfoPanel, Show);
    }

    /// <summary>
    /// Hides the lesson's element while the bag or the large map is open, since both lie below it. Only the canvas is switched off: an inactive object would not
    /// notice when they close.
    /// </summary>
    public override void OnFrame()
    {
        if (Object.Get<Canvas>() is { } canvas) canvas.IsEnabled = !BackKey.IsLargeOpen;
    }

    void Hide(Message? message = null)
    {
        if (!isCovered) isWanted = Object.Active;
        isCovered = true;
        Object.Active = false;
    }

    void Show(Message message)
    {
        if (isCovered) Object.Active = isWanted;
        isCovered = false;
    }
}
