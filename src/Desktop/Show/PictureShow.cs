/*
 * Derives the effect to show from the game time in each frame, and swaps the component on the
 * camera only when that choice changes. The table pairs each title with a function that adds the
 * effect and returns it, so that it can be destroyed at the next change.
 */
using System;
using DravGame;
using DravGame.ImageEffects;
using Engine.Content;
using Engine.Ui;
using Engine.Visuals;

namespace Desktop.Show;

/// <summary>Belongs to a camera, and shows all image effects one after the other.</summary>
public sealed class PictureShow : SceneComponent
{
    const float Seconds = 3;

    static readonly (string Name, Func<SceneObject, SceneComponent> Add)[] effects =
    [
        ("Nothing", static camera => camera.Add<Placeholder>()),
        ("Glow", static camera =>
        {
            var effect = camera.Add<post_Bloom>();
            effect.threshold = 0.85f;
            return effect;
        }),
        ("Graded by a table", static camera =>
        {
            var effect = camera.Add<post_ColorCorrection2DLut>();
            effect.SourceLut = Store.Load<Texture>("Grading/Day");
            return effect;
        }),
        ("Graded by a cube", static camera => camera.Add<post_ColorCorrectionLookup>()),
        ("Hot air", static camera => camera.Add<post_Distortion>()),
        ("Outlines", static camera => camera.Add<Post_OutLine>()),
        ("In focus", static camera =>
        {
            var effect = camera.Add<post_DepthOfField>();
            // Focus is read only when this effect is added, so it must be set by then.
            effect.FocalTransform = camera.Get<PictureShow>()!.Focus;
            return effect;
        }),
        ("A flash grenade", static camera => camera.Add<post_FlashGrenade>()),
    ];

    public Text Title = null!;

    /// <summary>The point that the depth of field keeps sharp.</summary>
    public Placement Focus = null!;

    SceneComponent? effect;
    /// <summary>
    /// No index equals -1, so the first frame always adds an effect.
    /// </summary>
    int shown = -1;

    public override void OnFrame()
    {
        // Eight effects of 3 seconds repeat every 24 seconds: at 25 seconds, 25 / 3 is cut to 8,
        // and 8 % 8 gives the first again.
        int now = (int)(Clock.GameTime / Seconds) % effects.Length;
        if (now == shown) return;
        shown = now;
        // The old effect goes first, so that two never work on the picture together.
        effect?.DestroyNow();
        effect = effects[now].Add(Object);
        Title.Content = effects[now].Name;
    }

    /// <summary>
    /// Gives "Nothing" a component to return, so it is added and destroyed like the others.
    /// </summary>
    sealed class Placeholder : SceneComponent;
}
