using System;
using System.Collections;
using System.Collections.Generic;
using DravGame.Framework;
using Engine.Content;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// The fog over everything that the player's side does not see now, on a square grid around the player's character. Computed again when an object that lifts
/// the fog has moved, a part in each frame; each image blends smoothly into the next. Only for the eye: the match has its own rules of sight.
/// </summary>
public sealed partial class FOWSystem : SceneComponent
{
    public enum LOSChecks { None, EveryUpdate }

    public delegate void OnSaveOrLoad();

    /// <summary>An object that lifts the fog.</summary>
    public sealed class Revealer
    {
        public bool isValid, isActive;
        public LOSChecks los;

        /// <summary>Position of the eyes of the object that lifts the fog.</summary>
        public Vec3 pos;

        public float inner, outer;
    }

    internal const string ColourName = "_FOWSystemExploredColor";

    /// <summary>Distance of the player's character from the middle of the fog's grid, in units, at which the grid follows.</summary>
    const float Leash = 10;

    /// <summary>Called when the fog of a match ends.</summary>
    public static OnSaveOrLoad? onSave;

    /// <summary>Called when the fog of a match begins.</summary>
    public static OnSaveOrLoad? onLoad;

    public static FOWSystem? instance;

    static readonly List<Revealer> revealers = [], added = [], removed = [];

    /// <summary>The player's character as an object that lifts the fog. The fog's grid follows it.</summary>
    internal static Revealer? mainRevealer;

    /// <summary>Stands for the whole fog: while this object is switched off, no fog is shown.</summary>
    public SceneObject? DisplayQuad;

    [Saved] Colour exploredColor = new(0.2f, 0.2f, 0.2f);

    /// <summary>Length of a side of the square that the fog covers, in units.</summary>
    [Within(1, 4096)] public int worldSize = 256;

    /// <summary>Number of texels along a side of the fog's image.</summary>
    [Within(1, 4096)] public int textureSize = 128;

    /// <summary>Seconds in which one image of the fog blends into the next. No further image is computed during this time.</summary>
    public float textureBlendTime = 1;

    public int blurIterations = 1;

    /// <summary>Number of lines of sight around each object that lifts the fog.</summary>
    [Within(0, 10000)] public int raycastNum = 16;

    [NotSaved] public bool needUpdate;

    readonly float[] blendFactors = new float[2];
    readonly Texture[] textures0 = new Texture[2], textures1 = new Texture[2];
    readonly Vec3[] uvBias = new Vec3[2], move = new Vec3[2];

    /// <summary>Index of the pair of fog images that is shown, the previous and the present one. The other pair is being filled.</summary>
    int texturePingpong;

    /// <summary>Position of the centre of the first texel of the fog's image.</summary>
    Vec3 origin;

    static FOWSystem() => StaticState.OnReset(static () =>
    {
        (instance, mainRevealer, onSave, onLoad) = (null, null, null, null);
        revealers.Clear();
        added.Clear();
        removed.Clear();
    });

    /// <summary>True once the fog has been lifted around any object. Until then no fog is drawn, since it would cover the whole map.</summary>
    public bool HasImage { get; private set; }

    /// <summary>Previous image of the fog.</summary>
    public Texture texture0 => textures0[texturePingpong];

    /// <summary>Present image of the fog.</summary>
    public Texture texture1 => textures1[texturePingpong];

    /// <summary>Progress of the blend from the fog's previous image to the present one, from 0 to 1.</summary>
    public float blendFactor => blendFactors[texturePingpong];

    /// <summary>How far the fog has moved between its previous and its present image, as a share of the image's side.</summary>
    public Vec3 UVBias => uvBias[texturePingpong];

    /// <summary>Colour of ground that is not seen; its opacity is the strength of the fog.</summary>
    public Colour ExploredColor
    {
        get => exploredColor;
        set
        {
            exploredColor = value;
            ShaderValues.Global.Colours[ColourName] = value;
        }
    }

    /// <summary>Creates a revealer, an object that lifts the fog. It takes part from the fog's next image on.</summary>
    public static Revealer CreateRevealer()
    {
        var made = new Revealer();
        added.Add(made);
        return made;
    }

    /// <summary>Removes an object that lifts the fog, also when it was created too late for the fog's present image.</summary>
    public static void DeleteRevealer(Revealer rev)
    {
        if (!added.Remove(rev)) removed.Add(rev);
        if (mainRevealer == rev) mainRevealer = null;
    }

    public override void OnCreated()
    {
        instance = this;
        DisplayQuad = DisplayQuad.Live() is { } template ? SceneObject.Copy(template) : new SceneObject("Fog quad");
        DisplayQuad.Layer = LayerManager.ID.UIModel;
    }

    public override void OnFirstFrame()
    {
        origin = new Vec3(worldSize, 0, worldSize) * -0.5f;
        MakeImages();
        onLoad?.Invoke();
        for (int i = 0; i < 2; i++)
        {
            textures0[i] = new Texture("FowTexture0-" + i, textureSize, textureSize, new uint[textureSize * textureSize]);
            textures1[i] = new Texture("FowTexture1-" + i, textureSize, textureSize, new uint[textureSize * textureSize]);
        }
        Run(KeepUpToDate());
    }

    public override void OnLateFrame()
    {
        int shown = texturePingpong;
        blendFactors[shown] = textureBlendTime <= 0 ? 1 : Math.Clamp(blendFactors[shown] + Clock.FrameTime / textureBlendTime, 0, 1);
        if (move[shown] == Vec3.Zero) return;
        Placement.Position += move[shown];
        move[shown] = Vec3.Zero;
    }

    public override void OnDestroyed()
    {
        onSave?.Invoke();
        onLoad = onSave = null;
        if (instance == this) instance = null;
    }

    IEnumerator KeepUpToDate()
    {
        while (true)
        {
            while (!needUpdate) yield return null;
            needUpdate = false;
            yield return Routine.FrameEnd;

            int next = 1 - texturePingpong;
            TakeRevealers();
            Scroll(next);
            BeginImage();
            int count = revealers.Count, looked = 0;
            for (int i = 0; i < count && i < revealers.Count; i++)
            {
                if (!IsNear(revealers[i])) continue;
                RevealUsingLOS(revealers[i]);
                looked++;
                yield return null;
            }
            for (int i = 0; i < blurIterations; i++)
            {
                yield return null;
                BlurVisibility();
            }
            Show(buffer0, textures0[next]);
            Show(buffer1, textures1[next]);
            blendFactors[next] = 0;
            yield return null;
            texturePingpong = next;
            HasImage |= looked > 0;
            for (float waited = 0; waited < textureBlendTime; waited += Clock.FrameTime) yield return null;
        }
    }

    static void TakeRevealers()
    {
        for (int i = added.Count - 1; i >= 0; i--) revealers.Add(added[i]);
        for (int i = removed.Count - 1; i >= 0; i--) revealers.Remove(removed[i]);
        added.Clear();
        removed.Clear();
    }

    /// <summary>Moves the fog's grid after the player's character, by whole texels, so that the previous image still fits the grid.</summary>
    void Scroll(int next)
    {
        if (mainRevealer is not { } main) return;
        move[next] = uvBias[next] = Vec3.Zero;
        Vec3 way = main.pos - Placement.Position;
        if (way.Length <= Leash) return;
        float texels = (float)textureSize / worldSize;
        Vec3 whole = new(MathF.Truncate(way.X * texels), 0, MathF.Truncate(way.Z * texels));
        move[next] = whole / texels;
        uvBias[next] = whole / textureSize;
        origin = Placement.Position + move[next] - new Vec3(worldSize, 0, worldSize) * 0.5f;
    }

    bool IsNear(Revealer revealer) =>
        revealer.isActive && ((revealer.pos - origin) with { Y = 0 }).Length <= worldSize + revealer.outer;

    static void Show(uint[] image, Texture into)
    {
        Array.Copy(image, into.Pixels!, image.Length);
        into.Changed();
    }
}
