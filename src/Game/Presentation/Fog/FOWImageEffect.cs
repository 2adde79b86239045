using System;
using System.Collections.Generic;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// Tells the shaders of ground and models how much of each place is in the fog. The shaders veil what they draw, so the finished picture
/// needs no further pass. Belongs on the camera of a battle.
/// </summary>
public sealed class FOWImageEffect : SceneComponent, IBeforeDraw
{
    const string Shade = "_FogTex", Place = "_Params";

    /// <summary>Seconds in which the whole fog fades in or out.</summary>
    const float FadeSeconds = 0.5f;

    /// <summary>Green component of the sky's light on a clear day. The fog is at its brightest from this value on.</summary>
    const float BrightSky = 0.64f;

    public static FOWImageEffect? instance;

    /// <summary>
    /// Colours with which the shaders veil the ground, by how well a place is seen, from 0 (not at all) to 255 (fully). Alpha: the share of the ground's
    /// colour that is left. Red, green and blue: 1 minus the colour that the fog adds.
    /// </summary>
    readonly uint[] veils = new uint[256];

    FOWSystem? fog;
    Texture? shade;
    float strength, shownStrength, shownBlend;
    Texture? shownImage;

    static FOWImageEffect() => Framework.StaticState.OnReset(static () => instance = null);

    public override void OnCreated() => instance = this;

    public override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }

    public override void OnDisabled() => Clear();

    public void OnBeforeDraw(CameraView camera)
    {
        this.fog = this.fog.Live() ?? FOWSystem.instance.Live();
        if (this.fog is not { HasImage: true } fog)
        {
            Clear();
            return;
        }
        bool isShown = fog.DisplayQuad.Live() is { ActiveInScene: true };
        strength = Math.Clamp(strength + (isShown ? 1 : -1) * Clock.FrameTime / FadeSeconds, 0, 1);
        // The fog is transparent until the match has chosen its colour.
        Colour colour = ShaderValues.Global.Colours.GetValueOrDefault(FOWSystem.ColourName);
        // The light of the sky falls on the fog, too. In the dark the fog hides more.
        float day = MathF.Min(ShaderValues.Global.Colours["skyLight"].G / BrightSky, 1);
        float opacity = colour.A > 0 ? strength * (1 - (1 - colour.A) * day) : 0;
        if (opacity <= 0)
        {
            Clear();
            return;
        }
        int side = fog.textureSize;
        if (shade?.Width != side) shade = new Texture("Fog", side, side, new uint[side * side]);
        if (opacity != shownStrength) Grade(colour, day * day, opacity);
        if (opacity != shownStrength || fog.blendFactor != shownBlend || fog.texture1 != shownImage) Blend(fog);
        (shownStrength, shownBlend, shownImage) = (opacity, fog.blendFactor, fog.texture1);

        float size = fog.worldSize, half = 0.5f / fog.textureSize;
        Vec3 corner = fog.Placement.Position - new Vec3(size, 0, size) * 0.5f;
        ShaderValues.Global.Textures[Shade] = shade;
        ShaderValues.Global.Vectors[Place] = new Vec4(half - corner.X / size, half - corner.Z / size, 1 / size, 0);
    }

    void Clear()
    {
        ShaderValues.Global.Textures.Remove(Shade);
        fog = null;
    }

    /// <summary>Computes for each degree of visibility how the fog veils the ground, with soft transitions where the fog begins and ends.</summary>
    void Grade(Colour fog, float light, float opacity)
    {
        for (int i = 0; i < veils.Length; i++)
        {
            float seen = i / 255f, soft = seen * seen * (3 - 2 * seen), thick = opacity * (1 - soft), shine = thick * light;
            veils[i] = new Colour(1 - fog.R * shine, 1 - fog.G * shine, 1 - fog.B * shine, 1 - thick).Packed;
        }
    }

    /// <summary>
    /// Blends the previous image of the fog into the present one. If the fog has moved between the two, the previous image is shifted to match.
    /// </summary>
    void Blend(FOWSystem fog)
    {
        int size = fog.textureSize, last = size - 1, now = (int)(fog.blendFactor * 256), before = 256 - now;
        int byX = (int)MathF.Round(fog.UVBias.X * size), byZ = (int)MathF.Round(fog.UVBias.Z * size);
        for (int z = 0; z < size; z++)
        {
            var to = shade!.Pixels.AsSpan(z * size, size);
            var present = fog.texture1.Pixels.AsSpan(z * size, size);
            var past = fog.texture0.Pixels.AsSpan(Math.Clamp(z + byZ, 0, last) * size, size);
            for (int x = 0; x < size; x++)
                to[x] = veils[((past[Math.Clamp(x + byX, 0, last)] & 255) * before + (present[x] & 255) * now) >> 8];
        }
        shade!.Changed();
    }
}
