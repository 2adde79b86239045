using System.Collections.Generic;
using Pellmar;

namespace DravGame;

// The look of the cargo that the camps fight for, and messages about it. Blue is the viewer's own camp.
public sealed partial class OccupyDot
{
    const string Flag = "Prefabs/UI/HourGrassHUD.prefab";
    const int BlueRing = 0, RedRing = 1, WhiteRing = 2, FirstCargoHint = 421;

    readonly List<SceneObject> HourGlaseEffectObjs = [];

    /// <summary>Parent object of the cargo's flag and rings, which is moved from spot to spot.</summary>
    readonly SceneObject mast = new("Cargo flag");

    public HUDHourGlassFlag? HourGlassFlag { get; private set; }

    void Show()
    {
        if (!Engine.RunWithScene) return;
        config.DotActor.Live()?.CreateDotActor(this);
        HourGlassFlag = MapDataPresentation.Instance.HudMgr?.CreateHudSceneObject(Flag, mast.Placement, null) as HUDHourGlassFlag;
        foreach (string path in config.EffectObjPaths)
        {
            if (TemplateHelper.InstantiateAndReset(path, mast.Placement) is not { } ring) continue;
            ring.Placement.LocalScale = new Vec3(config.ShowEffectScale, 1, config.ShowEffectScale);
            HourGlaseEffectObjs.Add(ring);
        }
    }

    /// <summary>Updates the cargo's flag and rings. Called after the rules of each logic frame.</summary>
    void UpdateProgressUi()
    {
        CampType mine = mapScript.GetMyCamp();
        float blue = ProgressInfo.GetProgress(mine).ToFloat;
        float red = ProgressInfo.GetProgress(mine == CampType.Camp1 ? CampType.Camp2 : CampType.Camp1).ToFloat;
        CurrentSpotInfo.UpdateImg(red, blue, 1 - red - blue);
        (mast.Placement.Position, mast.Placement.LocalScale) = (DesPos.vec3, CurrentSpotInfo.Placement.LocalScale);
        HourGlassFlag.Live()?.SetProgress(blue, red);
        ShowRing(blue > 0 ? BlueRing : red > 0 ? RedRing : WhiteRing);
    }

    void ShowRing(int index)
    {
        for (int i = 0; i < HourGlaseEffectObjs.Count; i++)
        {
            if (HourGlaseEffectObjs[i].Live() is { } ring && ring.Active != (i == index)) ring.Active = i == index;
        }
    }

    /// <summary>Lights the next of the barrels that show a camp's score; called before the score rises.</summary>
    void LightBarrel(CampType camp)
    {
        bool isFirst = camp == CampType.Camp1;
        int score = isFirst ? mapScript.Camp1Score : mapScript.Camp2Score;
        List<SceneObject> barrels = isFirst ? config.camp1Barrels : config.camp2Barrels;
        if (score < barrels.Count && barrels[score].Live() is { } barrel) barrel.Active = true;
    }

    /// <summary>Shows a message that names one of the players who have taken the cargo.</summary>
    void Praise(List<Character> takers, CampType camp)
    {
        if (takers.Count == 0) return;
        int taker = takers[Chance.Range(0, takers.Count)].PlayerIndex;
        bool isMine = camp == mapScript.GetMyCamp();
        InBattleAchieveType kind = isMine ? InBattleAchieveType.TotalTreasures : InBattleAchieveType.EnemyTotalTreasures;
        if (isInGlobalMsgRange(mapScript.Camp1Score + mapScript.Camp2Score))
        {
            BattleEvents.InBattleAchievementAdd.Trigger(InBattleAchieveType.GlobalTotalTreasures, 1, taker, []);
            BattleEvents.InBattleAchievementAdd_NotShow.Trigger(kind, 1, taker);
        }
        // A viewer may have followed the other camp before, so this is set to the score, not counted up.
        else BattleEvents.InBattleAchievementSet.Trigger(kind, isMine ? mapScript.GetMyScore() : mapScript.GetEnemyScore(), taker, []);
        if (isMine && mapScript.GetMyScore() == 1)
            BattleEvents.FirstTeachTips.Trigger(BattleFirstTeach.FirstTeachType.Team_GrabBox, FirstCargoHint);
    }

    /// <summary>Returns whether both camps get the same message about taken cargo, given the sum of their scores.</summary>
    static bool isInGlobalMsgRange(int score)
    {
        if (TableBattleInfomationScriptable.Get() is not { } table) return false;
        foreach (TableBattleInfomation row in table.GetAllData().Values)
        {
            if (row.InfoType == (int)InBattleAchieveType.GlobalTotalTreasures && row.Args is [int from, int to] && from <= score && score < to) return true;
        }
        return false;
    }
}
