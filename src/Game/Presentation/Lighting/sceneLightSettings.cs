using System;
using System.Collections;
using DravGame.Framework;
using Engine.Content;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// The light of one map: the colours of characters, the directions of their highlights, and the look of the sun's shadows. A map has these settings on its
/// object "Scene_Light_Settings". Those for haze and reflections are passed on too, but the shaders of the desktop window draw neither.
/// </summary>
public sealed class sceneLightSettings : SceneComponent
{
    const string ObjectName = "Scene_Light_Settings", LightMaskTag = "pL_Static", LightMask = "Materials/_generic_lightMask";

    public Colour sceneAmbientColor = default;

    /// <summary>Strength of the scene's ambient light in per cent.</summary>
    public int sceneAmbientIntensity;

    /// <summary>Main light for highlights on characters. Changes places with the secondary light for viewers in camp 2.</summary>
    public Placement? PrimarySpecularDir;

    /// <summary>Secondary light for highlights on characters. Changes places with the main light for viewers in camp 2.</summary>
    public Placement? SecondarySpecularDir;

    public Colour characterMainColor = Colour.White, characterAmbientColor = Colour.White;
    public float characterColorIntensity = 1, characterAmbientIntensity = 0.5f;

    /// <summary>The sun, which shines along the forward direction of this object.</summary>
    public Placement? sunDir;

    /// <summary>Strength of the sun's shadows at each place of the shadow map: full inside, and nothing at the rim.</summary>
    public Texture? shadowFallOff;

    public float shadowBlurOffset = 0.001f, shadowZbias = -0.001f;

    /// <summary>Share of the light that is left in the sun's shadows, for each of the colours red, green and blue.</summary>
    public Colour shadowColor = new(0.5f, 0.5f, 0.5f);

    public Texture? SceneCubemap;
    public float ReflectionExposure = 1;
    public Colour LodReflectionColor = new(0.5f, 0.5f, 0.5f);

    public Colour heightFogColor = Colour.White;
    public int heightFogDistance = -50;
    public float _DepthFogStart, _DepthFogRange = 1000, _DepthFogDensity = 1, _HeightFogStart, _HeightFogRange = 1000;

    public float BloomThreshold = 0.75f, BloomIntensity = 0.75f, BloomBlurSize = 1;

    static SceneObject? artSceneSetting;

    /// <summary>True until the viewer's camp is known, which decides the directions of the characters' highlights.</summary>
    bool uncertainCamp = true;

    Mesh? combinedMesh;

    static sceneLightSettings() => StaticState.OnReset(static () => artSceneSetting = null);

    /// <summary>The light settings of the scene; null if it has none.</summary>
    public static sceneLightSettings? Instance =>
        (artSceneSetting = artSceneSetting.Live() ?? World.Find(ObjectName))?.Get<sceneLightSettings>();

    public override void OnCreated()
    {
        // The scene of the match, which is loaded in addition to that of the map, has light settings too. They only apply when the map has none.
        if (Instance is { } first && first != this)
        {
            IsEnabled = false;
            return;
        }
        SetShaderPara();
        CombineLightMasks();
    }

    public override void OnFirstFrame() => Run(AwaitCamp());

    public override void OnLateFrame()
    {
        if (uncertainCamp) SetDirections(isSwapped: ViewerCamp == CampType.Camp2);
    }

    public override void OnDisabled()
    {
        combinedMesh.Live()?.Destroy();
        combinedMesh = null;
    }

    public void SetShaderPara()
    {
        ShaderValues to = ShaderValues.Global;
        to.Colours["_sceneAmb_Color"] = Times(sceneAmbientColor, sceneAmbientIntensity / 100f);
        to.Colours["_charAmb_Color"] = Times(characterAmbientColor, characterAmbientIntensity);
        to.Colours["_charMain_Color"] = Times(characterMainColor, characterColorIntensity);
        to.Floats["_ShadowOffset"] = shadowBlurOffset;
        to.Floats["_Shadow_zBias"] = shadowZbias;
        to.Colours["_Shadow_Color"] = new Colour(1 - shadowColor.R, 1 - shadowColor.G, 1 - shadowColor.B, 1 - shadowColor.A);
        if (SceneCubemap.Live() is { } reflection) to.Textures["_SceneReflection"] = reflection;
        to.Floats["_ReflectionExpo"] = ReflectionExposure;
        to.Colours["_LodReflColor"] = LodReflectionColor;
        to.Colours["_sceneHeightFogColor"] = heightFogColor;
        to.Floats["_sceneHeightFogDistance"] = heightFogDistance;
        to.Floats["_DepthFogStart"] = _DepthFogStart;
        to.Floats["_DepthFogRange"] = 1 / MathF.Max(_DepthFogRange, 1);
        to.Floats["_DepthFogDensity"] = _DepthFogDensity;
        to.Floats["_HeightFogStart"] = _HeightFogStart;
        to.Floats["_HeightFogRange"] = 1 / MathF.Max(_HeightFogRange, 1);
        SetDirections(isSwapped: false);
    }

    static CampType? ViewerCamp => BattleEngine.Current is { State: not BattleEngine.EState.Stop } engine
        ? (CampType?)engine.GetFocusedCharacter()?.Camp : null;

    void SetDirections(bool isSwapped)
    {
        var (first, second) = isSwapped ? (SecondarySpecularDir, PrimarySpecularDir) : (PrimarySpecularDir, SecondarySpecularDir);
        ShaderValues.Global.Vectors["_SpecularDir"] = first.Live()?.Forward ?? -Vec3.Up;
        ShaderValues.Global.Vectors["_SpecularDirSecondary"] = second.Live()?.Forward ?? -Vec3.Up;
    }

    IEnumerator AwaitCamp()
    {
        if (PrimarySpecularDir.Live() is not null && SecondarySpecularDir.Live() is not null)
        {
            while (ViewerCamp is null) yield return null;
            if (ViewerCamp is CampType.Camp1 or CampType.Camp2)
            {
                SetDirections(isSwapped: ViewerCamp == CampType.Camp2);
                uncertainCamp = false;
            }
        }
        Store.DropUnused();
    }

    /// <summary>Combines the spots of light under all lamps into one mesh.</summary>
    void CombineLightMasks()
    {
        var masks = World.All<MeshView>().FindAll(static view => view.Object.Tag == LightMaskTag && view.Mesh.Live() is not null);
        MeshView view = Object.Get<MeshView>() ?? Object.Add<MeshView>();
        if (masks.Count == 0) return;
        var all = new MeshBuilder();
        foreach (MeshView mask in masks)
        {
            all.Add(mask.Mesh!, Placement.Matrix.Inverse * mask.Placement.Matrix, mask.Colour);
            mask.Object.Active = false;
        }
        view.Mesh = combinedMesh = all.Finish("combinedPlights");
        view.Material = RM.Instance.GetResource<Material>(LightMask);
        Object.Layer = LayerManager.ID.LightMask;
    }

    static Colour Times(Colour colour, float strength) => new(colour.R * strength, colour.G * strength, colour.B * strength, colour.A * strength);
}
