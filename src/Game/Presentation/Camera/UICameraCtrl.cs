using Engine.Visuals;

namespace DravGame;

/// <summary>On any other camera: it stays dark until the loading screen is gone.</summary>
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

    /// <summary>Whoever is switched off meanwhile would not hear of the end.</summary>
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
