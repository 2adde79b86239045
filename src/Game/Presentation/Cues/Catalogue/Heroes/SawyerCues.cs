/*
 * Plays the cues of the ChainSaw skills. Two buffs drive what changes: their counts, read from the
 * engine through Count, select the strike pieces of a body shot, and GlowWithStacks turns them
 * into the emission and tint of the saw. In the glow HotBuff takes precedence when both buffs are
 * present.
 */
using Engine.Visuals;
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class SawyerCues : CueCatalogue
{
    /// <summary>
    /// The two tests in the first body shot can both hold. With 5 hot and 0 rage stacks, pieces 1
    /// and 0 both strike; with 5 rage stacks only piece 1 does; with 4 of each only piece 0 does.
    /// </summary>
    protected override CueLine[] Lines =>
    [
        new("ChainSaw_ChainsawAtk_Fire01 ChainSaw_ChainsawAtk_Fire02", Pulse(ETT_SELECTION), TriSkill, End(0.5f)),
        new("ChainSaw_ChainsawAtk_Bodyshot01",
            If(static cue => Count(cue, HotBuff) > Many || Count(cue, RageBuff) > Many, Strike(1)),
            If(static cue => Count(cue, RageBuff) <= Many, Strike(0)),
            At(0.1f, Shake(0.1f, Left, 0.15f, 12, -0.8f)), ShakeTarget(0.2f, Left, 0.15f, 10, -0.05f, everybody: true), End(0.4f)),
        new("ChainSaw_ChainsawAtk_Bodyshot02", At(0.05f, Strike(0)), At(0.1f, Shake(0.1f, Left, 0.15f, 12, -0.8f)),
            ShakeTarget(0.2f, Left, 0.15f, 10, -0.05f, everybody: true), End(0.4f)),
        new("ChainSaw_ChainsawAtk_Buff01", Attach(0, Fire), Later(0, Always(GlowWithStacks))),
        new("ChainSaw_CrazyChainsaw_Fire01", TriSkill, At(0.3f, Shake(0.2f, Left, 0.15f, 12, -0.2f)), End(5.33f)),
        new("ChainSaw_CrazyChainsaw_Buff01", Glow(6, 0.5f, -0.6f), At(0.2f, Attach(0, RootBottom)), Upright(0)),
        new("ChainSaw_Reflect_Fire01", TriSkill, End(1)),
        new("ChainSaw_Reflect_Buff01", At(0.2f, Attach(0, RootBottom))),
        new("ChainSaw_SlaughterRush_Fire01", TriSkill, At(0.2f, Attach(0, RootBottom)), End(0.5f)),
        new("ChainSaw_SlaughterRush_Bodyshot01", Strike(0), End(0.5f)),
    ];

    const int HotBuff = 20011, RageBuff = 20012, Many = 4;

    /// <summary>Speed at which the texture runs along the saw, in widths of the texture a second.</summary>
    const float ScrollSpeed = -10;

    /// <summary>
    /// Without an owner the count is 0, so callers need no test of their own.
    /// </summary>
    static int Count(ListedCue cue, int buff) => cue.Info.Owner is { } owner ? owner.Engine.BuffMgr.GetBuffCount(owner, buff) : 0;

    /// <summary>Makes the saw glow redder the more stacks its bearer has. Without any stacks the glow is hidden.</summary>
    static void GlowWithStacks(ListedCue cue)
    {
        if (cue.Piece(0).Live() is not { } saw) return;
        int hot = Count(cue, HotBuff), rage = Count(cue, RageBuff);
        bool isHot = cue.FindBuff(HotBuff) is not null;
        // Comes before the check of Active, so that a glow hidden here skips the work on its
        // materials.
        cue.Switch(0, isHot || cue.FindBuff(RageBuff) is not null);
        if (!saw.Active) return;
        if (saw.Placement.Find("Mesh_Chainsaw_WeaponFX2")?.Object.Get<Drawable>() is { } body)
        {
            // 5 hot stacks give 5 * 0.6 - 1 = 2, and so do 3 rage stacks with 3 - 1.
            body.OwnMaterial.Values.Floats["_Emission"] = isHot ? hot * 0.6f - 1 : rage - 1;
            // The offset follows from the game time alone, so the speed does not depend on how
            // often this method runs.
            body.OwnMaterial.Values.Vectors["_MainTex_Offset"] = new Vec4(ScrollSpeed * Clock.GameTime, 0, 0, 0);
        }
        // Red and alpha grow together: 2 hot stacks give 0.2 and 0.3, while 2 rage stacks give 0.4
        // and 0.66.
        if (saw.Placement.Find("Mesh_Chainsaw_WeaponFX_Glow")?.Object.Get<Drawable>() is { } glow)
            glow.OwnMaterial.Values.Colours["_TintColor"] = isHot ? new Colour(hot * 0.1f, 0, 0, hot * 0.15f) : new Colour(rage * 0.2f, 0, 0, rage * 0.33f);
    }
}
