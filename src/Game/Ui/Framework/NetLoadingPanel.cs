using Engine.Ui;

namespace DravGame;

/// <summary>A ring that fills once a second while the client waits for a server. Closes after two seconds.</summary>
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
