using Engine.Visuals;

namespace DravGame;

/// <summary>
/// Fades the body of a model into see-through and back, within a second, and drives the shimmer that lies over
/// it meanwhile.
/// </summary>
public sealed class character_DistortionTransition : SceneComponent
{
    public const string Shader_InGameMatCap = "Zolv/Character/InGameMatCap";
    public const string Shader_InGameMatCap_NoSilhouette = "Zolv/Character/InGameMatCapNoSilhouette";
    public const string Shader_InGameMatCapTest = "Zolv/Character/InGameMatCapTest";
    public const string Shader_InGameMatCapTransparent = "Zolv/Character/In Game MatCap(Transparent)";

    /// <summary>How strong the shimmer is, over the fade.</summary>
    public Curve? DistortionCurve;

    public Drawable? DistortionMesh, OriginalMesh;

    /// <summary>What is left of the body at the end of the fade.</summary>
    public float TranparencyMinVal;

    /// <summary>0 is there, 1 see-through.</summary>
    [NotSaved] public float Transition;

    [NotSaved] public float Strength = 1;

    [Saved] bool m_bAll;
    [Saved] bool m_BlackXRayShader = true;

    bool bChange, bEnable, bMain;
    string kActorShader = Shader_InGameMatCap;

    public bool OnEnable
    {
        get => bEnable;
        set
        {
            Transition = 0;
            if (bEnable == value) return;
            bEnable = value;
            bChange = true;
            if (value)
            {
                SetBody(Shader_InGameMatCapTransparent);
                if (DistortionMesh.Live() is { } shimmer) shimmer.Object.Active = true;
            }
            else Transition = 1;
        }
    }

    /// <param name="bMain">The model is that of the player here.</param>
    public void Init(bool bMain)
    {
        this.bMain = bMain;
        SetShader();
        Transition = 0;
        bChange = bEnable = false;
        if (DistortionMesh.Live() is { } shimmer) shimmer.Object.Active = false;
    }

    public void SetShader()
    {
        kActorShader = !bMain && !m_bAll ? Shader_InGameMatCap_NoSilhouette
            : m_BlackXRayShader ? Shader_InGameMatCapTest
            : Shader_InGameMatCap;
        SetBody(kActorShader);
    }

    public void StartTransition() => Transition = 0;

    public override void OnLateFrame()
    {
        if (!bChange) return;
        Transition += bEnable ? Clock.FrameTime : -Clock.FrameTime;
        if (bEnable && Transition > 1)
        {
            Transition = 1;
            bChange = false;
        }
        else if (!bEnable && Transition < 0)
        {
            Transition = 0;
            bChange = false;
            SetBody(kActorShader);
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
