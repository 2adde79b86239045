using System.Collections.Generic;
using DravGame.Framework;
using Engine.Visuals;

namespace DravGame.Rendering;

/// <summary>
/// Makes the shadows of the sun. Belongs on a camera that looks along the sun's rays at everything around the player's hero. The camera
/// draws in black, and the ground shows its picture as shadows.
/// </summary>
public sealed class sync_SunDir : SingletonBehaviour<sync_SunDir>, IBeforeDraw
{
    const string SimpleDepthShader = "Hidden/Zolv/VertexDepth", CompositeShader = "Hidden/Zolv/MaskMultiply";
    const string SimpleShadow = "_mSimpleShadow", SoftShadow = "_mSoftShadow", HQShadow = "_mHQShadow";
    const float Near = -10, Far = 40;

    /// <summary>Picture quality from which on the sun shines at an angle. Below that it shines straight down.</summary>
    const int SlantingLevel = 3;

    /// <summary>
    /// Settings for the shadow levels 1 to 4. Area: half the height of what the shadow camera sees, in units. Map: path of the texture that it draws into.
    /// Keyword: turns on the shaders' code for this level.
    /// </summary>
    static readonly (int Area, string Map, string Keyword)[] levels =
    [
        (3, "Textures/Lighting/Rt_ShadowMap_Low.renderTexture", SimpleShadow),
        (6, "Textures/Lighting/Rt_ShadowMap_Medium.renderTexture", SimpleShadow),
        (9, "Textures/Lighting/Rt_ShadowMap.renderTexture", SimpleShadow),
        (13, "Textures/Lighting/Rt_ShadowMap.renderTexture", SoftShadow),
    ];

    static float shadowArea = 13;
    static Texture? rtShadowmap;
    static bool isEnabled = true;
    static int resolution;

    /// <summary>
    /// True when the scene sets the shadow camera's direction, depth range and layers. The shadows then have the best quality, and <see cref="IntroSize"/> is
    /// half the height of what the camera sees, in units.
    /// </summary>
    public bool IsFreeControl;
    public float IntroSize = 3;

    CameraView shadowCam = null!;
    sceneLightSettings? setting;

    static sync_SunDir() => StaticState.OnReset(static () => (shadowArea, rtShadowmap, isEnabled, resolution) = (13, null, true, 0));

    public static bool Enable
    {
        get => isEnabled;
        set
        {
            isEnabled = value;
            Instance?.DoEnable();
        }
    }

    /// <summary>Level of the shadows from 0 to 4; 0 for no shadows.</summary>
    public static int Resolution
    {
        set
        {
            resolution = value;
            SetResolution(value);
        }
    }

    public static void SetResolution(int level)
    {
        sync_SunDir? inst = Instance;
        if (level >= 1 && level <= levels.Length)
        {
            var (area, map, keyword) = levels[level - 1];
            shadowArea = area;
            rtShadowmap = RM.Instance.GetResource<Texture>(map);
            Use(keyword);
        }
        else if (inst is not null)
        {
            inst.IsEnabled = false;
            Use(null);
        }
        if (inst is null) return;
        inst.SetShadowCamSize();
        inst.shadowCam.Target = rtShadowmap;
    }

    public override void OnCreated()
    {
        base.OnCreated();
        shadowCam = Object.Get<CameraView>()!;
        shadowCam.HalfHeight = shadowArea;
        shadowCam.IsEnabled = false;
        setting = sceneLightSettings.Instance;
    }

    public override void OnFirstFrame() => DoEnable();

    public override void OnEnabled()
    {
        this.setting = this.setting.Live() ?? sceneLightSettings.Instance;
        if (this.setting is not { } setting)
        {
            IsEnabled = false;
            return;
        }
        (shadowCam.ClearColour, shadowCam.IsOrthographic, shadowCam.Depth) = (Colour.White, true, -2);
        SetShadowCamSize();
        if (IsFreeControl) Use(HQShadow);
        else
        {
            SetResolution(resolution);
            (shadowCam.Near, shadowCam.Far) = (Near, Far);
            shadowCam.Layers = LayerManager.Mask.ShadowCasters;
        }
        if (setting.shadowFallOff.Live() is { } fallOff) ShaderValues.Global.Textures["_ShadowFallOff"] = fallOff;
        shadowCam.Replacement = SimpleDepthShader;
    }

    public override void OnLateFrame()
    {
        if (IsFreeControl) return;
        bool isSlanting = GameSetting.Instance.IRealRenderLevel >= SlantingLevel;
        Placement.Forward = isSlanting && setting.Live()?.sunDir.Live() is { } sun ? sun.Forward : -Vec3.Up;
    }

    public override void OnDisabled()
    {
        shadowCam.IsEnabled = false;
        Use(null);
    }

    public void DoEnable()
    {
        IsEnabled = Enable && TestSupport();
        // Without light settings or shadows this component disables itself again at once. Its camera must then stay off, too.
        shadowCam.IsEnabled = IsEnabled;
    }

    public bool TestSupport() => Material.IsSupported(SimpleDepthShader) && Material.IsSupported(CompositeShader);

    public void SetShadowCamSize() => shadowCam.HalfHeight = IsFreeControl ? IntroSize : shadowArea;

    /// <summary>Tells the shaders how to convert positions of the world to positions on the shadow map, from -1 to 1.</summary>
    public void OnBeforeDraw(CameraView camera)
    {
        float depth = camera.Far - camera.Near;
        var projection = new Matrix(new Vec3(1 / (camera.HalfHeight * camera.Aspect), 0, 0), new Vec3(0, 1 / camera.HalfHeight, 0),
            new Vec3(0, 0, 2 / depth), new Vec3(0, 0, -(camera.Far + camera.Near) / depth));
        ShaderValues.Global.Matrices["_ShadowProjMatrix"] = projection * camera.View;
        if (camera.Target is { } map) ShaderValues.Global.Textures["_ShadowProjTex"] = map;
    }

    static void Use(string? keyword)
    {
        HashSet<string> keywords = ShaderValues.Global.Keywords;
        foreach (string known in new[] { SimpleShadow, SoftShadow, HQShadow }) keywords.Remove(known);
        if (keyword is not null) keywords.Add(keyword);
    }
}
