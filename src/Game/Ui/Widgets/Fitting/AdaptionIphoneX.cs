using Engine.Visuals;

namespace DravGame;

/// <summary>Base class of elements that avoid the notch of a phone.</summary>
public class AdapteBase : SceneComponent
{
    public virtual void AdapteIphoneX() { }
}

/// <summary>Leaves a band free at each side of its camera's picture, for the notch of a phone.</summary>
public sealed class AdaptionIphoneX : AdapteBase
{
    public Rect IphoneXRect = new(0.054f, 0, 0.892f, 1);

    public override void AdapteIphoneX() => TryAdapteIphoneX_Camera();

    public void TryAdapteIphoneX_Camera()
    {
        if (Object.Get<CameraView>() is { } camera) camera.Viewport = IphoneXRect;
    }
}
