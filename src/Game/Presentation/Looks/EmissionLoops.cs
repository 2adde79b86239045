/*
 * Writes a curve's value into one shader number of a material, frame by frame; subclasses name the
 * shader and the number and find the view whose material is taken in the first frame.
 */
using Engine.Visuals;

namespace DravGame;

/// <summary>Lets a material pulse, and with it all objects that share the material.</summary>
public abstract class EmissionLoop(string shader, string value) : SceneComponent
{
    /// <summary>Brightness of the material over one pulse, whose time goes from 0 to 1.</summary>
    public Curve? emissionCurve;

    public float emissionDuration = 2;

    Material? Mat;
    string MatName = "";
    float cycleBegin;

    public override void OnFirstFrame()
    {
        Mat = FindView()?.Material;
        // Read only here, so a later change of the material's shader does not start or stop the
        // pulse.
        MatName = Mat?.Shader ?? "";
        cycleBegin = Clock.GameTime;
    }

    public override void OnFrame()
    {
        if (MatName != shader || Mat.Live() is not { } material) return;
        float time = Clock.GameTime - cycleBegin;
        // With a duration of 2, the curve is read at 0.25 after 0.5 seconds. A duration of 0 never
        // reaches the division. The frame that ends a pulse writes nothing, so the last brightness
        // stays for that frame.
        if (time < emissionDuration) material.Values.Floats[value] = emissionCurve?.At(time / emissionDuration) ?? 0;
        else cycleBegin = Clock.GameTime;
    }

    protected abstract Drawable? FindView();
}

public sealed class character_Mat_Animation() : EmissionLoop("Zolv/Character/High Quality MatCap", "_Emission_Multiplier")
{
    protected override Drawable? FindView() => Object.Get<FigureView>();
}

public sealed class Addtive_TintColor_Animation() : EmissionLoop(Additive, "_strength")
{
    public const string Additive = "Mobile/Particles/Additive Culled_MainUI";

    protected override Drawable? FindView() => Object.Get<MeshView>();
}
