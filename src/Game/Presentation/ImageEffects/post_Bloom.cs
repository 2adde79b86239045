using Engine.Visuals;

namespace DravGame.ImageEffects;

/// <summary>Lets bright parts of the picture shine over their edges.</summary>
public sealed class post_Bloom() : SwitchableEffect<post_Bloom>("Hidden/FastBloom")
{
    public enum Resolution { Low, High }

    public enum BlurType { Standard, Sgx }

    const int Add = 0, TakeBright = 1;

    static float sceneThreshold, sceneIntensity, sceneBlurSize;

    /// <summary>Brightness from which on parts of the picture shine.</summary>
    public float threshold = 0.25f;

    /// <summary>Brightness of the shine: a factor for the part of the picture's brightness that lies above <see cref="threshold"/>.</summary>
    public float intensity = 0.75f;

    /// <summary>How far bright parts of the picture shine over their edges: the factor for the width of the blur.</summary>
    public float blurSize = 1;

    public Resolution resolution;
    public int blurIterations = 1;
    public BlurType blurType = BlurType.Sgx;

    public override void OnFirstFrame()
    {
        base.OnFirstFrame();
        if (GetSceneSetting()) (threshold, intensity, blurSize) = (sceneThreshold, sceneIntensity, sceneBlurSize);
    }

    /// <summary>Reads the scene's settings for bloom. Returns false if the scene has none.</summary>
    public static bool GetSceneSetting()
    {
        if (sceneLightSettings.Instance is not { } scene) return false;
        (sceneThreshold, sceneIntensity, sceneBlurSize) = (scene.BloomThreshold, scene.BloomIntensity, scene.BloomBlurSize);
        return true;
    }

    public override void Apply(Texture source, Texture target, ImageWork work)
    {
        bool isHigh = resolution == Resolution.High;
        float width = blurSize * (isHigh ? 1 : 0.5f);
        int part = isHigh ? 2 : 4, blur = blurType == BlurType.Standard ? 2 : 4;
        Material look = Look();
        look.Values.Vectors["_Parameter"] = new Vec4(width, 0, threshold, intensity);
        Texture bright = work.Take(source.Width / part, source.Height / part), other = work.Take(bright.Width, bright.Height);
        work.Draw(source, bright, look, TakeBright);
        for (int i = 0; i < blurIterations; i++)
        {
            look.Values.Vectors["_Parameter"] = new Vec4(width + i, 0, threshold, intensity);
            work.Draw(bright, other, look, blur);
            work.Draw(other, bright, look, blur + 1);
        }
        look.Values.Textures["_Bloom"] = bright;
        work.Draw(source, target, look, Add);
        work.GiveBack(bright);
        work.GiveBack(other);
    }
}
