using Engine.Visuals;

namespace DravGame;

/// <summary>
/// Makes the body of a model transparent and opaque again, within a second each, and drives the shimmer that covers it meanwhile.
/// </summary>
public sealed class character_DistortionTransition : SceneComponent
{
    public const string Shader_InGameMatCap = "Zolv/Character/InGameMatCap";
    public const string Shader_InGameMatCap_NoSilhouette = "Zolv/Character/InGameMatCapNoSilhouette";
    public const string Shader_InGameMatCapTest = "Zolv/Character/InGameMatCapTest";
    public const string Shader_InGameMatCapTransparent = "Zolv/Character/In Game MatCap(Transparent)";

    /// <summary>Number of the body's material that is 1 where also the transparent body's shape is seen through walls, else 0.</summary>
    public const string Silhouette = "_Silhouette";

    /// <summary>Strength of the shimmer over the progress of the model's fade.</summary>
    public Curve? DistortionCurve;

    public Drawable? DistortionMesh, OriginalMesh;

    /// <summary>Share of the body that is still visible at the end of the model's fade.</summary>
    public float TranparencyMinVal;

    /// <summary>Progress of the model's fade: 0 for opaque, 1 for transparent.</summary>
    [NotSaved] public float Transition;

    [NotSaved] public float Strength = 1;

    [Saved] bool isAll;
    [Saved] bool isBlackXRayShader = true;

    bool hasChanged, isEnabled, isMain;
    string actorShader = Shader_InGameMatCap;

    public bool OnEnable
    {
        get => isEnabled;
        set
        {
            Transition = 0;
            if (isEnabled == value) return;
            isEnabled = value;
            hasChanged = true;
            if (value)
            {
                SetBody(Shader_InGameMatCapTransparent);
                if (DistortionMesh.Live() is { } shimmer) shimmer.Object.Active = true;
            }
            else Transition = 1;
        }
    }

    /// <param name="isMain">Whether the model is that of this client's player.</param>
    public void Init(bool isMain)
    {
        this.isMain = isMain;
        SetShader();
        Transition = 0;
        hasChanged = isEnabled = false;
        if (DistortionMesh.Live() is { } shimmer) shimmer.Object.Active = false;
    }

    public void SetShader()
    {
        actorShader = !isMain && !isAll ? Shader_InGameMatCap_NoSilhouette
            : isBlackXRayShader ? Shader_InGameMatCapTest
            : Shader_InGameMatCap;
        SetBody(actorShader);
        if (OriginalMesh.Live() is { } body) body.OwnMaterial.Values.Floats[Silhouette] = isMain || isAll ? 1 : 0;
    }

    public void StartTransition() => Transition = 0;

    public override void OnLateFrame()
    {
        if (!hasChanged) return;
        Transition += isEnabled ? Clock.FrameTime : -Clock.FrameTime;
        if (isEnabled && Transition > 1)
        {
            Transition = 1;
            hasChanged = false;
        }
        else if (!isEnabled && Transition < 0)
        {
            Transition = 0;
            hasChanged = false;
            SetBody(actorShader);
            if (DistortionMesh.Live() is { } gone) gone.Object.Active = false;
        }
        if (DistortionMesh.Live() is { } shimmer) shimmer.OwnMaterial.Values.Floats["strength"] = (DistortionCurve?.At(Transition) ?? 0) * Strength;
        if (OriginalMesh.Live() is { } body)
            body.OwnMaterial.Values.Floats["_Transparency"] = Strength * (1 - Transition * (1 - TranparencyMinVal));
    }

    void SetBody(string shader)
    {
        if (OriginalMesh.Live() is { } body) body.OwnMaterial.Shader = shader;
    }
}
