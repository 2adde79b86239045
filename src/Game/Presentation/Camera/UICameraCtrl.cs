using Engine.Visuals;

namespace DravGame;

/// <summary>On any other camera: it stays dark until the loading screen is gone.</summary>
public sealed class UICameraCtrl : SceneComponent
{
    int oldLayer;

    public override void OnEnabled()
    {
        if (DravUIManager.Instance.LoadingPanel.Live() is null || Object.Get<CameraView>() is not { } camera) return;
        oldLayer = camera.Layers;
        camera.Layers = 0;
        MessageManager.RegistMessage(MessageLocal.LoadingStatusChange, OnLoadingStatusChange);
    }

    public override void OnDisabled() => MessageManager.UnRegistMessage(MessageLocal.LoadingStatusChange, OnLoadingStatusChange);

    void OnLoadingStatusChange(Message message)
    {
        if (!message.GetParam<bool>(0) && Object.Get<CameraView>() is { } camera) camera.Layers = oldLayer;
    }
}
