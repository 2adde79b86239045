using Engine.Ui;

namespace DravGame;

/// <summary>The client waits for a server. It goes round once a second, and away after two.</summary>
public sealed class NetLoadingPanel : SceneComponent
{
    const float Lasts = 2;

    Image? ring;
    float value;

    public override void OnCreated()
    {
        ring = Placement.Find("Canvas/Image")?.Object.Get<Image>();
        Later(Lasts, DravUIManager.Instance.CloseNetLoadingPanel);
    }

    public override void OnFrame()
    {
        value += Clock.FrameTime;
        if (ring is not null) ring.FillAmount = value;
        if (value >= 1) value = 0;
    }
}
