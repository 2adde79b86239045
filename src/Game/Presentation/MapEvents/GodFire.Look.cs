using Engine.Motion;

namespace DravGame;

// Shows the fire from the sky: the mark on the ground that warns of it, the fire itself, and its bombs.
public sealed partial class GodFire
{
    const int BombDamageCmtId = 10000031, WarningStartCmtId = 10000046, InViewTip = 403;

    /// <summary>Id of a cue that plays while the fire from the sky is announced; below 1 for none.</summary>
    const int WarningLoopCmtId = -1;

    /// <summary>Radius, in units, that the mark of the warning and the fire have at scale 1.</summary>
    const float ModelRadius = 13;

    /// <summary>Height of the mark, the fire and its bombs above the centre of a floor cell, in units.</summary>
    const float AboveFloor = 0.2f;

    /// <summary>
    /// Share of the fire's radius within which the highest floor decides how high the flat fire lies: higher ground near its rim hides only a little of it.
    /// </summary>
    static readonly VFixedPoint middleShare = VFixedPoint.Create(0.8f);

    public Placement? WarningRoot, AttackRoot;

    CmtMgr cmtMgr = new();
    CinematicInfo cmtInfo;
    Cinematic? warningLoopCmt;

    bool isGodFireFirstInView = true;

    void PrepareLook()
    {
        HideAll();
        if (PoolManager.PreLoadSceneObj) CmtMgr.Preload(BombDamageCmtId, 0, 10, 0);
        (cmtMgr, cmtInfo) = (new CmtMgr(), default);
    }

    void PlayWarning()
    {
        cmtInfo.TargetPos = ShownCentre;
        cmtMgr.PlayCMT(WarningStartCmtId, cmtInfo, 0);
        warningLoopCmt = cmtMgr.PlayCMT(WarningLoopCmtId, cmtInfo, 0);
    }

    void StopWarning()
    {
        if (warningLoopCmt is not null) cmtMgr.RemoveCmt(warningLoopCmt, true);
        warningLoopCmt = null;
    }

    void ShowWarning()
    {
        Show(true, false);
        Place(WarningRoot);
    }

    void ShowFire()
    {
        Show(false, true);
        Place(AttackRoot);
    }

    void ShowEnd()
    {
        Show(false, true);
        AttackRoot.Live()?.Object.Get<ClipPlayer>()?.Play("eff_DTS_03_Disapper");
    }

    void HideAll() => Show(false, false);

    void PlayBomb(VInt3 point)
    {
        cmtInfo.TargetPos = Above(point, BlockSmarter.GetFloorBelow(point).y);
        cmtInfo.TargetDir = VInt3.forward.vec3;
        cmtMgr.PlayCMT(BombDamageCmtId, cmtInfo, 0);
    }

    /// <summary>Shows a tip about the fire from the sky, once, when the player's hero can see it.</summary>
    void ShowTipOnce(Character hero)
    {
        if (!isGodFireFirstInView || hero.Position.XZSqrDistance(Centre) >= hero.VRange * hero.VRange) return;
        isGodFireFirstInView = false;
        BattleEvents.ShowBattleTips.Trigger(TipsType.LeftHint, StringMgr.GetStrByID(eStringTypeEnum.Event, InViewTip), null);
    }

    void Place(Placement? root)
    {
        if (root.Live() is not { } shown) return;
        float scale = Radius.ToFloat / ModelRadius;
        shown.Position = ShownCentre;
        shown.LocalScale = new Vec3(scale, 1, scale);
    }

    /// <summary>
    /// Point at which the fire is shown: above the highest floor below its middle, so that hills on its way do not hide it. Its centre in the simulation keeps
    /// its height, and can lie above a wall.
    /// </summary>
    Vec3 ShownCentre => Above(Centre, BlockSmarter.GetHighestFloor(Centre, Radius * middleShare));

    static Vec3 Above(VInt3 point, VFixedPoint floor) => point.vec3 with { Y = floor.ToFloat + AboveFloor };

    void Show(bool warning, bool fire)
    {
        Set(WarningRoot, warning);
        Set(AttackRoot, fire);

        static void Set(Placement? root, bool isShown)
        {
            if (root.Live() is { } shown && shown.Object.Active != isShown) shown.Object.Active = isShown;
        }
    }
}
