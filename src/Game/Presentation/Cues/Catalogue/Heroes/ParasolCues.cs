using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class ParasolCues : CueCatalogue
{
    protected override CueLine[] Lines =>
    [
        new("Valentine_Shoot_Trajectory01", Either(IsVital,
            At(0, Shake(0.1f, Left, 0.5f, 8, -0.8f), Attach(1, RootTrajectory), Bullet(3, 50, RootTrajectory, 1.5f), Pulse(ETT_HEAVY)),
            At(0, Attach(0, RootTrajectory), Bullet(2, 50, RootTrajectory, 1.5f), Pulse(ETT_LIGHT))), TriSkill),
        new("Valentine_Shoot_Bodyshot01", Strike(0), Strike(1), End(1)),
        new("Valentine_Shoot_Reload01", End(4.5f)),
        new("Valentine_LoveBarrier_Fire01", Attach(0, RootBottom), TriSkill, End(6.5f)),
        new("Valentine_UmbrellaProtection_Fire01", Attach(0, RootBottom), TriSkill, End(1)),
        new("Valentine_RoseCharm_Fire01", TriSkill, End(2.5f)),
        new("Valentine_RoseCharm_2ndTrg01", Show(0), End(1.5f)),
        new("Valentine_LoveBarrier_Buff01 Valentine_RoseCharm_Buff01 Valentine_UmbrellaProtection_Buff01", Attach(0, RootChest)),
        new("Valentine_SpecialWeaponSign_Buff01", Attach(0, Fire)),
        // The flower is delayed, because it needs a buff that is added after the buff that plays this cue.
        new("Valentine_Flower", Later(0, Flower, End(1))),
    ];

    const int FlowerBuff = 16036;

    /// <summary>Lets a flower fly to the owner from the character who has cast the buff.</summary>
    static readonly CueStep Flower = new(static (cue, time) =>
    {
        if (cue.FindBuff(FlowerBuff) is null || cue.Info.BuffCaster is not { } giver || giver == cue.Info.Owner) return;
        if (giver.Actor.Live()?.GetHangPoint(RootChest, 0) is not { } chest) return;
        Fly(cue, 0, chest.Placement.Position, 12.5f);
    }, new CuePiece(0, PieceLook.Bullet));
}
