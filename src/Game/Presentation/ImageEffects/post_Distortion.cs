using DravGame.ImageEffects;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// Bends the picture, as hot air and waves of pressure do. How, is said by the colours of things on a layer of their own,
/// which a second camera draws: red bends to the side, green upward, and a half of both does nothing.
/// </summary>
public sealed class post_Distortion() : SwitchableEffect<post_Distortion>("Hidden/Zolv/Distortion"), IBeforeDraw
{
    static readonly Colour still = new(0.5f, 0.5f, 1);

    /// <summary>1 to 3: the map has a quarter, half or all of the picture's pixels along each side.</summary>
    public int Quality = 2;

    /// <summary>In percent.</summary>
    public int _strength = 100;

    float _quality;
    Texture? _rtDistortion;
    CameraView _mainCam = null!;
    CameraView? _distortionCam;

    public override void OnCreated()
    {
        base.OnCreated();
        _quality = Quality switch { 3 => 1, 2 => 0.5f, _ => 0.25f };
        _mainCam = Object.Get<CameraView>()!;
    }

    public override void OnFirstFrame()
    {
        if (_distortionCam.Live() is null) _distortionCam = MakeCamera();
        base.OnFirstFrame();
    }

    /// <summary>The main camera never draws what only bends its picture.</summary>
    public override void DoEnable()
    {
        base.DoEnable();
        _mainCam.Layers &= ~LayerManager.Mask.Distortion;
        if (IsEnabled) RtInit();
        else RtRelease();
    }

    public override void OnDestroyed()
    {
        RtRelease();
        base.OnDestroyed();
    }

    public void RtInit()
    {
        Vec2 size = _mainCam.PixelSize * _quality;
        _rtDistortion = _rtDistortion.Live() ?? new Texture("_rtDistortion", (int)size.X, (int)size.Y);
        if (_distortionCam.Live() is { } camera) camera.Target = _rtDistortion;
    }

    public void RtRelease()
    {
        if (_distortionCam.Live() is { } camera) camera.Target = null;
        _rtDistortion.Live()?.Destroy();
        _rtDistortion = null;
    }

    public void OnBeforeDraw(CameraView camera)
    {
        if (_distortionCam.Live() is not { Target: not null } map) return;
        (map.Angle, map.Near, map.Far, map.IsOrthographic, map.HalfHeight) = (camera.Angle, camera.Near, camera.Far, camera.IsOrthographic, camera.HalfHeight);
        map.DrawOnce();
    }

    public override void Apply(Texture source, Texture target, ImageWork work)
    {
        if (_rtDistortion.Live() is not { } map) return;
        Material look = Look();
        look.Values.Floats["_Strength"] = _strength / 100f;
        look.Values.Textures["_DistortionMap"] = map;
        work.Draw(source, target, look);
    }

    CameraView MakeCamera()
    {
        var made = new SceneObject($"Distortion Camera id{Serial} for {_mainCam.Serial}") { Tag = "Fx" };
        made.Placement.SetParent(Placement, keepWorld: false);
        var camera = made.Add<CameraView>();
        camera.IsEnabled = false;
        camera.Layers = LayerManager.Mask.Distortion;
        camera.ClearColour = still;
        return camera;
    }
}
