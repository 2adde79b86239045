using Engine.Ui;

namespace DravGame;

/// <summary>Keeps a panel below the ranking of the growth mode, which has the same corner of the screen. The player can unfold the ranking.</summary>
public sealed class BelowRanking : SceneComponent
{
    float usualHeight;

    RectPlacement Panel => (RectPlacement)Placement;

    public override void OnCreated() => usualHeight = Panel.AnchoredPosition.Y;

    public override void OnFrame() => Panel.AnchoredPosition = Panel.AnchoredPosition with { Y = usualHeight - BattleTipsPanel.RankingHeight };
}
