using Engine.Visuals;

namespace DravGame;

/// <summary>Keeps a camera dark until the loading screen is gone. For all cameras other than that of the battle.</summary>
public sealed class UICameraCtrl : SceneComponent
{
    int oldLayer;
    bool isDark;

    public override void OnEnabled()
    {
        if (DravUIManager.Instance.LoadingPanel.Live() is null || Object.Get<CameraView>() is not { } camera) return;
        (oldLayer, isDark) = (camera.Layers, true);
        camera.Layers = 0;
        MessageManager.RegistMessage(MessageLocal.LoadingStatusChange, OnLoadingStatusChange);
    }

    /// <summary>Makes the camera draw again: while disabled, it would miss the message that the loading has ended.</summary>
    public override void OnDisabled()
    {
        MessageManager.UnRegistMessage(MessageLocal.LoadingStatusChange, OnLoadingStatusChange);
        Show();
    }

    void OnLoadingStatusChange(Message message)
    {
        if (!message.GetParam<bool>(0)) Show();
    }

    void Show()
    {
        if (isDark && Object.Get<CameraView>() is { } camera) camera.Layers = oldLayer;
        isDark = false;
    }
}
