using System.Globalization;
using Engine.Motion;
using Engine.Ui;

namespace DravGame;

/// <summary>A strip for each camp, with its kills and its distance. Its template says when which part is told what.</summary>
public sealed class ScorePanel : SceneComponent
{
    public Image BlueScoreStrip = null!, RedScoreStrip = null!;
    public Text BlueTeamKill = null!, RedTeamKill = null!, BlueDistance = null!, RedDistance = null!;

    StateAnimator? _animator;
    bool _isOccupyMode;
    float MaxScoreWidth;

    public override void OnCreated()
    {
        _animator = Object.Get<StateAnimator>();
        MaxScoreWidth = ((RectPlacement)BlueScoreStrip.Placement).Size.X;
    }

    public void SetOccupyMode(bool enable)
    {
        _isOccupyMode = enable;
        foreach (Placement part in Placement.Children) part.Object.Active = enable;
        if (enable) BlueDistance.Content = RedDistance.Content = "";
    }

    /// <param name="ratio">From 0 to 1.</param>
    public void SetOccupyScore(float ratio, bool isBlueCamp)
    {
        if (!_isOccupyMode) return;
        var strip = (RectPlacement)(isBlueCamp ? BlueScoreStrip : RedScoreStrip).Placement;
        strip.Size = strip.Size with { X = MaxScoreWidth * ratio };
    }

    public void SetTeamKill(int killNum, bool isBlueCamp) =>
        (isBlueCamp ? BlueTeamKill : RedTeamKill).Content = killNum.ToString(CultureInfo.InvariantCulture);

    public void SetCampState(bool isBlueTeam, bool on)
    {
        if (_animator is { IsReady: true }) _animator.SetBool(StateAnimator.Hash(isBlueTeam ? "CampSelf" : "CampEnemy"), on);
    }

    /// <summary>In metres.</summary>
    public void SetDistance(float distance, bool isBlueCamp) =>
        (isBlueCamp ? BlueDistance : RedDistance).Content = distance.ToString("F1", CultureInfo.InvariantCulture) + "m";
}
