using System.Linq;
using Engine.Motion;
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class DuelistCues : CueCatalogue
{
    protected override CueLine[] Lines =>
    [
        new("Booyah_Fire01", Pulse(ETT_LIGHT), End(1)),
        new("Booyah_Trajectory01",
            new Tracer(60) { Weapon = "Booyah", Flash = 0.12f, Tail = 1, Trail = "eff_Line_08", TrailShare = 0.9f, EndsAnyway = true }.Step),
        new("Booyah_Impact01", StrikeStraight(0), End(0.1f)),
        new("Booyah_Bodyshot01", Strike(0), Strike(1), End(0.2f)),
        new("Booyah_Headshot01", Strike(0), Strike(1), ShakeTarget(0.2f, Left, 0.04f, 10, 0), End(0.2f)),
        new("Booyah_Dash", TriSkill, At(0.2f, Attach(0, RootBottom)), End(0.8f)),
        new("Booyah_Skill01_Fire01", TriSkill, Attach(0, FootL), End(0.8f)),
        new("Booyah_Skill01_Fire02 Booyah_Duel_Fire01", TriSkill, End(1)),
        new("Booyah_QuickShot_2ndTrg01", Show(0), End(1.5f)),
        new("Booyah_Buff01", Attach(0, RootBottom, new(0, 0.4f, 0)), Always(CountStacks)),
        new("Booyah_Duel_Buff01 Booyah_Duel_Buff02 Booyah_Duel_Buff03 Booyah_Duel_Buff04", Attach(0, RootBottom)),
        new("Booyah_Link_Buff01", Attach(0, RootBottom), Always(PointAtPartner)),
    ];

    const int StacksBuff = 23011, MostShown = 6;

    /// <summary>Names of the clips that show how many stacks the hero's buff has, by the number of stacks.</summary>
    static readonly string[] clips = [.. Enumerable.Range(0, MostShown + 1).Select(static stacks => "eff_Boya_Buff02_0" + stacks)];

    static void CountStacks(ListedCue cue)
    {
        int stacks = cue.FindBuff(StacksBuff)?.CurrentStackCount ?? 0;
        // Playing a clip again would begin it anew.
        if (stacks <= MostShown && cue.Piece(0)?.Get<ClipPlayer>() is { } counter && counter.Current?.Name != clips[stacks]) counter.Play(clips[stacks]);
    }

    /// <summary>Turns a pointer on the ground toward the opponent in a duel. Hides it for good when that character dies.</summary>
    static void PointAtPartner(ListedCue cue)
    {
        if (cue.Info.BuffCaster is not { } partner || cue.Piece(0).Live() is not { } pointer) return;
        if (!partner.Alive) pointer.Active = false;
        else if (cue.Info.Owner is { Alive: true } owner && owner.Actor.Live() is { } here && partner.Actor.Live() is { } there)
            pointer.Placement.Forward = (there.Placement.Position - here.Placement.Position) with { Y = 0 };
    }
}
