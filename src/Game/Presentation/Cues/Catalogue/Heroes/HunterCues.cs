/*
 * Pairs the names of the Mia cues with the steps that play them, with several names on one line
 * where their steps are the same. Mia_Buff01 keeps working after its start: it has two pieces
 * above the chest, and ShowStacks picks which one is seen.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class HunterCues : CueCatalogue
{
    protected override CueLine[] Lines =>
    [
        new("Mia_Fire01", TriSkill, Attach(0, RootTrajectory), End(0.8f)),
        new("Mia_Bullet Mia_Bullet02 Mia_Bullet03", Pulse(ETT_MEDIUM), TriSkill, Shake(0.1f, Left, 0, 0, 0)),
        new("Mia_Bodyshot01 Mia_Impact01", Strike(0), Strike(1), End(0.2f)),
        new("Mia_Skill01_Fire01 Mia_Skill02_Fire01 Mia_Skill02_Fire02", TriSkill, Attach(0, RootTrajectory), End(1)),
        new("Mia_Buff01", AboveChest(0, 2.5f), AboveChest(1, 2.5f), Later(0, Always(ShowStacks))),
        new("Mia_Buff01_End", AboveChest(0, 2.5f), End(0.5f)),
        new("Mia_UltraSkill_Fire01", TriSkill, Attach(0, RootTrajectory), End(1.6f)),
        new("Mia_UltraSkill_Buff01", Attach(0, RootBottom)),
        new("Mia_UltraSkill_Buff02", Attach(0, RootChest)),
    ];

    const int StacksBuff = 24012;

    static void ShowStacks(ListedCue cue)
    {
        int stacks = cue.FindBuff(StacksBuff)?.CurrentStackCount ?? 0;
        // One stack shows piece 0 and two show piece 1. With no stacks, a missing buff included,
        // or with three or more, both are hidden.
        for (int i = 0; i < 2; i++) cue.Switch(i, stacks == i + 1);
    }
}
