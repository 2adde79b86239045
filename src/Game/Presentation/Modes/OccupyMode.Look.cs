using System.Collections.Generic;
using Pellmar;

namespace DravGame;

// Shows the fight for the control point. Blue stands for the camp of the watched hero; a spectator without a hero has no camp.
public partial class OccupyMode
{
    const string Flag = "Prefabs/UI/PotOccupyHUD.prefab";
    const int BlueRing = 0, RedRing = 1, WhiteRing = 2;

    /// <summary>Seconds at the start of the match in which the countdown for the control point is not shown.</summary>
    static readonly VFixedPoint quietStart = VFixedPoint.Create(15);

    /// <summary>Rings around the control point, one for each colour. Only one of them is shown at a time.</summary>
    readonly List<SceneObject> dotEffectObjs = [];

    HUDDotOccupyFlag? hudFlag;

    /// <summary>Panel with the camps' progress at the control point; null while there is no HUD.</summary>
    public UIOccupyProgress? uiProgressBar { get; set; }

    protected int MyCamp => Engine.GetFocusedCharacter()?.Camp ?? 0;

    public bool IsMyCamp(CampType campType) => (int)campType == MyCamp;

    public string GetCampTip(CampType campType) =>
        StringMgr.GetWord(campType is not (CampType.Camp1 or CampType.Camp2) ? "无人" : IsMyCamp(campType) ? "我方" : "敌方");

    void ShowPoint()
    {
        if (!Engine.RunWithScene) return;
        hudFlag = MapDataPresentation.Instance.HudMgr?.CreateHudSceneObject(Flag, occuptyArea, null) as HUDDotOccupyFlag;
        hudFlag?.SetActive(false);
        foreach (string path in OccupyConfig.ShowEffectPaths)
        {
            if (TemplateHelper.InstantiateAndReset(path, null) is not { } ring) continue;
            ring.Placement.Position = AreaPosition.vec3;
            ring.Placement.LocalScale = new Vec3(OccupyConfig.ShowEffectScale, 1, OccupyConfig.ShowEffectScale);
            dotEffectObjs.Add(ring);
        }
    }

    /// <summary>Updates the control point's flag, rings and sounds. Called after the rules of each logic frame, also while the client catches up.</summary>
    void UpdatePoint()
    {
        int mine = MyCamp;
        bool isHeld = Stage == OccupyModeStageType.Control, blueClock = isHeld && mine == 1, redClock = isHeld && mine == 2;
        float blue = Fill(mine), red = Fill(Other(mine));
        hudFlag?.SetActive(Stage != OccupyModeStageType.Active);
        hudFlag?.SetProgress(blueClock, redClock, blue, red);
        SetEffectColor(!isHeld ? WhiteRing : IsMyCamp(ControlCampType) ? BlueRing : RedRing);
        UpdateSounds();
    }

    /// <summary>Updates the panel of the control point. Called once a rendered frame, since the watched hero may change while the match stands still.</summary>
    internal void Fill(UIOccupyProgress panel)
    {
        int mine = MyCamp;
        bool isOpen = Stage == OccupyModeStageType.Occupy, isHeld = Stage == OccupyModeStageType.Control;
        panel.SetOccupyProgress(Control(mine), Control(Other(mine)));
        panel.ShowBothCampTip(isOpen && CurrentCampInArea == CampType.Both);
        panel.ShowControlTip(isHeld && CurrentCampInArea == CampType.Both && occupyProcess1 < Full && occupyProcess2 < Full);
        panel.SetCdBlue(isHeld && mine == 1, Fill(mine));
        panel.SetCdRed(isHeld && mine == 2, Fill(Other(mine)));
        if (OccupyConfig.ActiveCoolDown - ActiveCoolDown >= quietStart) panel.SetCountdownTip(ActiveCoolDown);
        if (Stage != OccupyModeStageType.Active)
            panel.SetCount(heroes.CountOf(mine), heroes.CountOf(Other(mine)));
    }

    /// <summary>Returns how much of the control point a camp has taken, from 0 to 1.</summary>
    float Fill(int camp) => camp switch { 1 => OccupyProcess1.ToFloat, 2 => OccupyProcess2.ToFloat, _ => 0 };

    float Control(int camp) => camp switch { 1 => ControlProcess1.ToFloat, 2 => ControlProcess2.ToFloat, _ => 0 };

    static int Other(int camp) => camp switch { 1 => 2, 2 => 1, _ => 0 };

    void SetEffectColor(int index)
    {
        for (int i = 0; i < dotEffectObjs.Count; i++)
        {
            if (dotEffectObjs[i].Live() is { } ring && ring.Active != (i == index)) ring.Active = i == index;
        }
    }
}
