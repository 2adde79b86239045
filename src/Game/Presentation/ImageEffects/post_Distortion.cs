using DravGame.ImageEffects;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// Bends the picture, as hot air and pressure waves do. A second camera draws the objects that cause this into a map. Red in the map moves the picture to the
/// side, green up or down; the value 0.5 of either leaves it in place.
/// </summary>
public sealed class post_Distortion() : SwitchableEffect<post_Distortion>("Hidden/Zolv/Distortion"), IBeforeDraw
{
    static readonly Colour still = new(0.5f, 0.5f, 1);

    /// <summary>Resolution of the map that bends the picture: a quarter (1), half (2) or all (3) of the picture's pixels along each side.</summary>
    public int Quality = 2;

    /// <summary>How strongly the picture is bent, in per cent.</summary>
    public int _strength = 100;

    float quality;
    Texture? rtDistortion;
    CameraView mainCam = null!;
    CameraView? distortionCam;

    public override void OnCreated()
    {
        base.OnCreated();
        quality = Quality switch { 3 => 1, 2 => 0.5f, _ => 0.25f };
        mainCam = Object.Get<CameraView>()!;
    }

    public override void OnFirstFrame()
    {
        if (distortionCam.Live() is null) distortionCam = MakeCamera();
        base.OnFirstFrame();
    }

    /// <summary>Switches the bending of the picture on or off. The main camera never draws the objects that only bend its picture.</summary>
    public override void DoEnable()
    {
        base.DoEnable();
        mainCam.Layers &= ~LayerManager.Mask.Distortion;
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
        Vec2 size = mainCam.PixelSize * quality;
        rtDistortion = rtDistortion.Live() ?? new Texture("_rtDistortion", (int)size.X, (int)size.Y);
        if (distortionCam.Live() is { } camera) camera.Target = rtDistortion;
    }

    public void RtRelease()
    {
        if (distortionCam.Live() is { } camera) camera.Target = null;
        rtDistortion.Live()?.Destroy();
        rtDistortion = null;
    }

    public void OnBeforeDraw(CameraView camera)
    {
        if (distortionCam.Live() is not { Target: not null } map) return;
        (map.Angle, map.Near, map.Far, map.IsOrthographic, map.HalfHeight) = (camera.Angle, camera.Near, camera.Far, camera.IsOrthographic, camera.HalfHeight);
        map.DrawOnce();
    }

    public override void Apply(Texture source, Texture target, ImageWork work)
    {
        if (rtDistortion.Live() is not { } map) return;
        Material look = Look();
        look.Values.Floats["_Strength"] = _strength / 100f;
        look.Values.Textures["_DistortionMap"] = map;
        work.Draw(source, target, look);
    }

    CameraView MakeCamera()
    {
        var made = new SceneObject($"Distortion Camera id{Serial} for {mainCam.Serial}") { Tag = "Fx" };
        made.Placement.SetParent(Placement, keepWorld: false);
        var camera = made.Add<CameraView>();
        camera.IsEnabled = false;
        camera.Layers = LayerManager.Mask.Distortion;
        camera.ClearColour = still;
        return camera;
    }
}
