using Engine.Visuals;

namespace DravGame;

/// <summary>Something that moves away from the notch of a phone.</summary>
public class AdapteBase : SceneComponent
{
    public virtual void AdapteIphoneX() { }
}

/// <summary>Its camera leaves a band free at each side.</summary>
public sealed class AdaptionIphoneX : AdapteBase
{
    public Rect IphoneXRect = new(0.054f, 0, 0.892f, 1);

    public override void AdapteIphoneX() => TryAdapteIphoneX_Camera();

    public void TryAdapteIphoneX_Camera()
    {
        if (Object.Get<CameraView>() is { } camera) camera.Viewport = IphoneXRect;
    }
}
