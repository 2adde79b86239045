using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class SparkCues : CueCatalogue
{
    protected override CueLine[] Lines =>
    [
        new("Kamalu_ElectroField_Fire01", TriSkill, End(5.33f)),
        new("Kamalu_ThunderSprint_Fire01", TriSkill, End(1)),
        new("Kamalu_ElectroField_Buff01 Kamalu_ElectroField_Buff02 Kamalu_ThunderSprint_Buff01", Attach(0, RootChest)),
        new("Kamalu_CrazyLightning_Fire01", Pulse(ETT_SELECTION), Attach(0, RootBottom), TriSkill, End(2.16f)),
        new("Kamalu_CrazyLightning_Buff01", Attach(0, RootBottom), Attach(1, RootBottom), Upright(1)),
        new("Kamalu_LightningWand_Fire01 Kamalu_LightningWand_Fire02",
            Either(HasBuff(ChargedBuff), Bolt(1), Bolt(0)), TriSkill, End(0.3f)),
        new("Kamalu_LightningWand_Bodyshot01", Either(HasBuff(ChargedBuff), StrikeAnyhow(1), StrikeAnyhow(0)), End(0.2f)),
        new("Kamalu_LightningWandLink_Buff01", Always(Recharge), Line(0, PlaceOf(RootChest), CasterGun), Line(1, PlaceOf(RootChest), CasterGun)),
        new("Kamalu_LightningWandLink_Buff02", Either(IsCasterCharged,
            At(0, Attach(1, RootChest), Line(1, PlaceOf(RootChest), CasterGun)),
            At(0, Attach(0, RootChest), Line(0, PlaceOf(RootChest), CasterGun)))),
    ];

    const int ChargedBuff = 18032;

    /// <summary>Attaches a bolt of lightning to the wand. It ends where the shot does.</summary>
    static CueStep Bolt(int piece) => new((cue, time) =>
    {
        // Length of the bolt at a scale of 1, in units.
        const float usual = 6;
        if (cue.Point(Trajectory)?.Placement is { } wand && cue.Piece(piece)?.Placement.Find("Way") is { } way)
            way.LocalScale = new Vec3(1, 1, Vec3.Distance(wand.Position, cue.Info.TargetPos) / usual);
        cue.Func.Attach(time, cue.Piece(piece), cue.Point(Trajectory));
    }, new CuePiece(piece, PieceLook.Flash));

    static Vec3? CasterGun(ListedCue cue) => cue.Info.BuffCaster?.Actor.Live()?.GetHangPoint(Trajectory, 0)?.Placement.Position;

    static bool IsCasterCharged(ListedCue cue) =>
        cue.Info.BuffCaster is { } caster && caster.Engine.BuffMgr.FindBuff(caster, ChargedBuff) is not null;

    /// <summary>
    /// Shows lightning between the cue's owner and the character who has cast the owner's buff. There are two kinds of lightning: one while that character
    /// carries the charge buff, the other at all other times.
    /// </summary>
    static void Recharge(ListedCue cue)
    {
        int shown = IsCasterCharged(cue) ? 1 : 0;
        if (cue.Info.BuffCaster is null || cue.Piece(shown).Live() is not { Active: false } line) return;
        if (cue.Piece(1 - shown).Live() is { } other) other.Active = false;
        cue.Func.Attach(0, line, cue.Point(RootChest));
    }
}
