namespace DravGame;

/// <summary>Hides an element of a lesson while the player reads the menu or the heroes' page.</summary>
public sealed class TeachingEffectHideLogic : SceneComponent
{
    /// <summary>Whether this component has hidden the lesson's element. An element that the lesson itself has hidden stays hidden.</summary>
    bool isHidden;

    public override void OnCreated()
    {
        MessageManager.RegistMessage(MessageLocal.OpenSettingPanel, Hide);
        MessageManager.RegistMessage(MessageLocal.OpenInfoPanel, Hide);
        MessageManager.RegistMessage(MessageLocal.CloseSettingPanel, Show);
        MessageManager.RegistMessage(MessageLocal.CloseInfoPanel, Show);
    }

    public override void OnDestroyed()
    {
        MessageManager.UnRegistMessage(MessageLocal.OpenSettingPanel, Hide);
        MessageManager.UnRegistMessage(MessageLocal.OpenInfoPanel, Hide);
        MessageManager.UnRegistMessage(MessageLocal.CloseSettingPanel, Show);
        MessageManager.UnRegistMessage(MessageLocal.CloseInfoPanel, Show);
    }

    void Hide(Message message)
    {
        isHidden |= Object.Active;
        Object.Active = false;
    }

    void Show(Message message)
    {
        if (isHidden) Object.Active = true;
        isHidden = false;
    }
}
