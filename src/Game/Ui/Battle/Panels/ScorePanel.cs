using System;
using System.Globalization;
using Engine.Motion;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows beside the clock a strip for each camp, with the number of areas that the camp has captured. Blue is the player's side.</summary>
public sealed class ScorePanel : BattlePanel
{
    public Image BlueScoreStrip = null!, RedScoreStrip = null!;
    public Text BlueTeamKill = null!, RedTeamKill = null!, BlueDistance = null!, RedDistance = null!;

    /// <summary>Labels with the number of areas that win the match.</summary>
    [Saved] Text[] needed = [];

    StateAnimator? animator;
    bool isOccupyMode;
    float MaxScoreWidth;

    public override Action[] Rehearsal =>
    [
        () => SetOccupyMode(true),
        () => SetScore(1, 0.34f, true),
        () => SetScore(2, 0.67f, false),
    ];

    public override void OnCreated()
    {
        base.OnCreated();
        animator = Object.Get<StateAnimator>();
        MaxScoreWidth = ((RectPlacement)BlueScoreStrip.Placement).Size.X;
    }

    public override void OnFrame()
    {
        if (Match?.MapScript is not RepeatOccupyMode mode) return;
        if (!isOccupyMode) SetOccupyMode(true);
        int mine = Hero?.Camp == 2 ? 2 : 1;
        SetScore(mode.SeizeTimesPerCamp[mine], mode.ShareOf(mine), true);
        SetScore(mode.SeizeTimesPerCamp[3 - mine], mode.ShareOf(3 - mine), false);
    }

    public void SetOccupyMode(bool enable)
    {
        isOccupyMode = enable;
        foreach (Placement part in Placement.Children) part.Object.Active = enable;
        if (!enable) return;
        BlueDistance.Content = RedDistance.Content = "";
        if (Match?.MapScript is RepeatOccupyMode mode) foreach (Text text in needed) text.Content = $"/ {mode.WinCount}";
    }

    /// <param name="ratio">Filled part of the strip that shows how many areas the camp has captured, from 0 to 1.</param>
    public void SetOccupyScore(float ratio, bool isBlueCamp)
    {
        if (!isOccupyMode) return;
        var strip = (RectPlacement)(isBlueCamp ? BlueScoreStrip : RedScoreStrip).Placement;
        strip.Size = strip.Size with { X = MaxScoreWidth * ratio };
    }

    public void SetTeamKill(int killNum, bool isBlueCamp) =>
        (isBlueCamp ? BlueTeamKill : RedTeamKill).Content = killNum.ToString(CultureInfo.InvariantCulture);

    public void SetCampState(bool isBlueTeam, bool on)
    {
        if (animator is { IsReady: true }) animator.SetBool(StateAnimator.Hash(isBlueTeam ? "CampSelf" : "CampEnemy"), on);
    }

    /// <summary>Shows a distance beside the clock, in metres with one decimal, in the label of the blue or the red camp.</summary>
    public void SetDistance(float distance, bool isBlueCamp) =>
        (isBlueCamp ? BlueDistance : RedDistance).Content = distance.ToString("F1", CultureInfo.InvariantCulture) + "m";

    void SetScore(int taken, float ratio, bool isBlueCamp)
    {
        SetTeamKill(taken, isBlueCamp);
        SetOccupyScore(ratio, isBlueCamp);
    }
}
