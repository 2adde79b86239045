/*
 * Builds the spring model under the board and keeps its glow and sparks in step with shownScale.
 * CreateSpring must run first, as it finds the parts that Spring and OnLateFrame use; a part that
 * is missing is skipped.
 */
using System;
using Engine.Motion;
using Engine.Visuals;
using Pellmar;

namespace DravGame;

// Draws the spring of a jump board, which glows after a throw and sparkles once it is charged.
public sealed partial class JumpBoardArea
{
    const string Model = "GPE/Spring/Spring_01", Throw = "Kai";
    const int LaunchCue = 10000007;

    readonly CmtMgr cues = new();
    ClipPlayer? spring;
    Drawable? body;
    SceneObject? charged;
    float shownScale = 1, seenScale = 1;

    public override void OnLateFrame()
    {
        if (MathF.Abs(shownScale - seenScale) <= 0.001f) return;
        seenScale = shownScale;
        // A scale of 0.5 gives an emission of 2; the sparks appear only once the scale is almost
        // 0.
        if (body.Live() is { } glowing) glowing.OwnMaterial.Values.Floats["_Emission_Multiplier"] = seenScale * 4;
        if (charged.Live() is { } sparks) sparks.Active = seenScale < 0.001f;
    }

    void CreateSpring()
    {
        if (PoolManager.PreLoadSceneObj) CmtMgr.Preload(LaunchCue, 0, 4, 0);
        if (TemplateHelper.InstantiateAndReset(Model, Placement) is not { } made) return;
        spring = made.Get<ClipPlayer>();
        body = made.Placement.Find("Spring_01")?.Object.Get<Drawable>();
        charged = made.Placement.Find("eff_")?.Object;
        // Matches the starting scale of 1, because OnLateFrame touches nothing until the scale has
        // moved by more than 0.001.
        if (charged is not null) charged.Active = false;
        foreach (Particles sparks in made.AllBelow<Particles>()) sparks.Colour = color with { A = sparks.Name == "eff_<" ? 1 : 0.5f };
    }

    void Spring() => spring.Live()?.Play(Throw);

    void PlayLaunch() => cues.PlayCMT(LaunchCue, new CinematicInfo { Target = Object }, 0);
}
