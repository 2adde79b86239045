using System.Text;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows how long the safe circle of a survival match stays as it is, or that it is closing.</summary>
public sealed class UICircleMonitor : BattlePanel
{
    public Text ToSpreadTitle = null!, CountDownTime = null!, SpreadingTitle = null!;

    readonly StringBuilder builder = new();
    SurvivalCircle? circle;
    int shown = -1;

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.InBattleSurvivalCircleCreate, circle => this.circle = circle },
    };

    public override void OnFirstFrame()
    {
        ToSpreadTitle.Content = StringMgr.GetStrByID(eStringTypeEnum.Event, 304);
        SpreadingTitle.Content = StringMgr.GetStrByID(eStringTypeEnum.Event, 305);
    }

    public override void OnFrame()
    {
        circle = circle.Live() ?? MapDataHolder.Instance.Live()?.GetMapEvent<SurvivalCircle>(EventType.SurvivalCircle);
        if (circle is null) return;
        bool isHolding = circle.SubStage == 0;
        if (isHolding) ShowTime((int)TimeToShrinking(circle).ToInt);
        if (ToSpreadTitle.Object.Active != isHolding) ToSpreadTitle.Object.Active = isHolding;
        if (SpreadingTitle.Object.Active == isHolding) SpreadingTitle.Object.Active = !isHolding;
    }

    /// <summary>
    /// Seconds until the safe circle of a survival match begins to shrink. Before the circle is active, its own <see cref="SurvivalCircle.SubStageLeftTime"/>
    /// is always 0, so the time is computed here.
    /// </summary>
    static VFixedPoint TimeToShrinking(SurvivalCircle circle)
    {
        if (circle.IsActive || Match is not { } match) return circle.SubStageLeftTime;
        circle.CheckCurrentStage(match.Dt * match.Ticks, out _, out _, out _, out VFixedPoint left, out _);
        return left;
    }

    void ShowTime(int seconds)
    {
        if (seconds == shown) return;
        shown = seconds;
        CountDownTime.Content = builder.Clear().Append($"{seconds / 60:D2}:{seconds % 60:D2}").ToString();
    }
}
