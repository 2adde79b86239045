using Engine.Visuals;

namespace DravGame;

/// <summary>On a camera that keeps how far away everything is when the settings ask for it.</summary>
public sealed class _graphicsQualitySettings : SceneComponent
{
    CameraView? cachedCamera;

    public override void OnCreated() => cachedCamera = Object.Get<CameraView>();

    public override void OnFirstFrame()
    {
        if (sceneLightSettings.Instance is not null && cachedCamera is { } camera) SetCameraDepth(camera);
    }

    public void SetCameraDepth(CameraView camera) => camera.KeepsDepth = GameSetting.Instance.RenderDepth;
}
