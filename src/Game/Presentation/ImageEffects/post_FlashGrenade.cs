using Engine.Visuals;

namespace DravGame.ImageEffects;

/// <summary>
/// Blinds the player: the picture turns white and comes back. Enabling the component begins a flash; it disables itself afterwards.
/// </summary>
public sealed class post_FlashGrenade : SceneComponent, IImageStep
{
    const string Shader = "Hidden/Zolv/FlashGrenade";

    /// <summary>Object on which the flash is centred on the screen.</summary>
    public Placement? TargetTransform;
    public bool IsFollowTarget;

    /// <summary>Mask with the strength of the flash for each part of the picture.</summary>
    public Texture? maskTexture;

    /// <summary>Strength of the flash over its duration; both go from 0 to 1.</summary>
    public Curve strengthCurve = new((0, 1), (0.3f, 1), (1, 0));

    /// <summary>Duration of the flash in seconds.</summary>
    public float duration = 2;

    readonly Material look = new(Shader, Shader);
    CameraView cachedCamera = null!;
    Vec4 screenUvOffset;
    float enableTime, strength = 0.5f;

    public override void OnCreated() => cachedCamera = Object.Get<CameraView>()!;
    public override void OnEnabled() => enableTime = Clock.GameTime;

    public override void OnFirstFrame()
    {
        if (!Material.IsSupported(Shader)) IsEnabled = false;
    }

    public override void OnFrame()
    {
        if (IsFollowTarget && TargetTransform.Live() is { } target)
        {
            Vec3 seen = cachedCamera.ToViewport(target.Position);
            screenUvOffset = new Vec4(seen.X - 0.5f, seen.Y - 0.5f, 0, 0);
        }
        float recoverTime = Clock.GameTime - enableTime;
        if (recoverTime < duration) strength = strengthCurve.At(recoverTime / duration);
        else IsEnabled = false;
    }

    public void Apply(Texture source, Texture target, ImageWork work)
    {
        look.Values.Floats["_Strength"] = strength;
        if (maskTexture.Live() is { } mask) look.Values.Textures["_MaskTexture"] = mask;
        look.Values.Vectors["_MaskOffset"] = screenUvOffset;
        work.Draw(source, target, look);
    }
}
