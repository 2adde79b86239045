using System;
using System.Globalization;
using Engine.Content;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

// Shows the gun of the map: the time until it can be taken, the progress at its switch, and the camp for which it fires.
public sealed partial class TurretDefenseOccupy
{
    const string Flag = "Prefabs/UI/TurretOccupyHUD.prefab", Panel = "TurretStateUI";
    const string TurretOccupyTipString = "攻击中", TurretNeutralTipString = "充能完毕", TurretChargeTipString = "充能中";
    const int Cmt_Turret_Neutral = 10000018, Cmt_Turret_MyOccupy = 10000021, Cmt_Turret_EnemyOccupy = 10000022;
    const int NeutralNotice = 26, TakenNotice = 27;

    /// <summary>Position of the map's gun on its tower.</summary>
    static readonly Vec3 Turret_Base_Pos = new(0.05f, 5.180742f, -7.86f);

    readonly CmtMgr cmtMgr = new();
    Cinematic? cmtNeutral, cmtOccupy;

    HUDDotOccupyFlag Turret_Progress = null!;
    Text TurretStatelLeftTime = null!, TurretStateTip = null!;
    Image TurretStateIcon = null!, TurretFrontCDImage = null!;
    SceneObject TurretStateUI = null!;

    /// <summary>Seconds until the map's gun is charged. Only for the display.</summary>
    float ChargeCurTime;

    /// <summary>Seconds that the whole charge of the map's gun takes. Only for the display.</summary>
    float ChargeMaxTime = 30;

    /// <summary>Camp for which the map's gun fires; null for none. Only for the display.</summary>
    public int? Served { get; private set; }

    /// <summary>Whether the map's gun is charging. Only for the display.</summary>
    public bool IsCharging => ChargeCurTime > 0;

    /// <summary>Creates the display of the map's gun. If its panel is missing, nothing is shown and the match goes on.</summary>
    void ShowTurret()
    {
        if (!Engine.RunWithScene) return;
        foreach (int cue in (int[])[Cmt_Turret_Neutral, Cmt_Turret_MyOccupy, Cmt_Turret_EnemyOccupy]) CmtMgr.Preload(cue, 0, 1, 1);
        if (MapDataPresentation.Instance.HudMgr.Live() is not { } marks) return;
        if (marks.CreateHudSceneObject(Flag, OccupyConfig.TurretUIHangUpPoint, null) is not HUDDotOccupyFlag flag)
        {
            MDebug.LogError("Prefabs/UI/TurretOccupyHUD seems to lost ‘HUDDotOccupyFlag’ script!");
            return;
        }
        Turret_Progress = flag;
        flag.SetActive(false);
        if (DravUIManager.Instance.m_BattleMainUI.Live() is not { } hud) return;
        if (hud.Placement.Find(Panel) is not { } panel)
        {
            MDebug.LogError("TurretStateUI isn't in MainUI!");
            return;
        }
        TurretStateUI = panel.Object;
        (TurretStatelLeftTime, TurretStateTip) = (Part<Text>(panel, "Text_LeftTime"), Part<Text>(panel, "Text_Tip"));
        (TurretStateIcon, TurretFrontCDImage) = (Part<Image>(panel, "Img_Turret_Icon"), Part<Image>(panel, "Img_Front_Bg"));
        Say(TurretChargeTipString, OccupyConfig.TurretIconSpriteNormal);
        BattleEvents.TurretEnterNeutral.Register(OnTurretEnterNeutral);
        BattleEvents.TurretEnterOccuped.Register(OnTurretEnterOccuped);
        BattleEvents.TurretOccupyProgress.Register(UpdateTurrentOccupyProgress);
        BattleEvents.TurretExitOccuped.Register(OnTurretExitOccuped);
        BattleEvents.TurretEnterCharge.Register(OnTurretEnterCharge);
        BattleEvents.TurretChargeLeftTime.Register(UpdateTurretChargeLeftTime);
        BattleEvents.InBattleMainPlayerSwitch.Register(player => ShowServed(Engine.GetPlayerCharacter(player)?.Camp ?? 0));
    }

    void OnTurretEnterCharge(int seconds)
    {
        TurretStateUI.Active = true;
        ChargeMaxTime = seconds;
        UpdateTurretChargeLeftTime(seconds);
        Say(TurretChargeTipString);
        ResetTurrentOccupyState(false);
    }

    void UpdateTurretChargeLeftTime(int seconds)
    {
        ChargeCurTime = seconds;
        TurretStatelLeftTime.Content = seconds < 1 ? "" : seconds.ToString(CultureInfo.InvariantCulture);
        ShowCharge();
    }

    void UpdateCharge(float dt)
    {
        if (ChargeCurTime <= 0) return;
        ChargeCurTime = Math.Max(0, ChargeCurTime - dt);
        ShowCharge();
    }

    void OnTurretEnterNeutral()
    {
        ShowNotice(NeutralNotice);
        ResetTurrentOccupyState(true);
        if (OccupyConfig.TurretOccupyArea.Live() is { } area) cmtNeutral = Play(Cmt_Turret_Neutral, area.Position);
        Say(TurretNeutralTipString);
    }

    /// <param name="camp">Camp of the players at the switch of the map's gun.</param>
    void UpdateTurrentOccupyProgress(CampType camp, VFixedPoint mine, VFixedPoint theirs)
    {
        if (camp == CampType.None) ResetTurrentOccupyState(true);
        else Turret_Progress.SetProgress(mine != VFixedPoint.Zero, theirs != VFixedPoint.Zero, (mine / Full).ToFloat, (theirs / Full).ToFloat);
    }

    void OnTurretEnterOccuped(int camp)
    {
        ShowNotice(TakenNotice);
        End(ref cmtNeutral);
        ResetTurrentOccupyState(false);
        Served = camp;
        ShowServed(MyCamp);
    }

    /// <summary>Shows whether the map's gun fires for the viewer's side.</summary>
    /// <param name="viewer">Camp of the followed hero; 0 for none.</param>
    void ShowServed(int viewer)
    {
        if (viewer == 0 || Served is not { } camp) return;
        bool isOurs = camp == viewer;
        End(ref cmtOccupy);
        cmtOccupy = Play(isOurs ? Cmt_Turret_MyOccupy : Cmt_Turret_EnemyOccupy, Turret_Base_Pos);
        Say(TurretOccupyTipString, isOurs ? OccupyConfig.TurretIconSpriteAlly : OccupyConfig.TurretIconSpriteEnemy, isOurs ? "ours" : "theirs");
    }

    void OnTurretExitOccuped()
    {
        Served = null;
        TurretStateIcon.Sprite = OccupyConfig.TurretIconSpriteNormal;
        End(ref cmtOccupy);
    }

    void ResetTurrentOccupyState(bool isShow)
    {
        Turret_Progress.SetProgress(true, true, 0, 0);
        Turret_Progress.SetActive(isShow);
    }

    void ShowCharge() => TurretFrontCDImage.FillAmount = ChargeCurTime / ChargeMaxTime;

    void Say(string tip, Sprite? icon = null, string colour = "white")
    {
        TurretStateTip.Content = StringMgr.GetWord(tip);
        TurretStateTip.Colour = Palette.Get(colour);
        TurretStateIcon.Sprite = icon ?? TurretStateIcon.Sprite;
    }

    void ShowNotice(int notice)
    {
        if (Engine.GetFocusedCharacter() is { } viewer) NoticeManager.Instance?.AddNotice(notice, viewer.PlayerIndex, NoticeType.Common);
    }

    Cinematic? Play(int cue, Vec3 place) => cmtMgr.PlayCMT(cue, new CinematicInfo { TargetPos = place }, 0);

    void End(ref Cinematic? cue)
    {
        if (cue is not null) cmtMgr.RemoveCmt(cue, true);
        cue = null;
    }

    static T Part<T>(Placement panel, string name) where T : SceneComponent => panel.Find(name)!.Object.Get<T>()!;
}
