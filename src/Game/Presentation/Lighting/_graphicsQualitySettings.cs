using Engine.Visuals;

namespace DravGame;

/// <summary>Makes a camera keep its depth texture if the settings ask for it.</summary>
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
