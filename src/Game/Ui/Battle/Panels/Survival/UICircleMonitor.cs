using System.Text;
using Engine.Ui;

namespace DravGame;

/// <summary>How long the circle of a survival match holds, or that it is closing.</summary>
public sealed class UICircleMonitor : BattlePanel
{
    public Text ToSpreadTitle = null!, CountDownTime = null!, SpreadingTitle = null!;

    readonly StringBuilder _sBuilder = new();
    SurvivalCircle? _circle;
    int shown = -1;

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.InBattleSurvivalCircleCreate, circle => _circle = circle },
    };

    public override void OnFirstFrame()
    {
        ToSpreadTitle.Content = StringMgr.GetStrByID(eStringTypeEnum.Event, 304);
        SpreadingTitle.Content = StringMgr.GetStrByID(eStringTypeEnum.Event, 305);
    }

    public override void OnFrame()
    {
        _circle = _circle.Live() ?? MapDataHolder.Instance.Live()?.GetMapEvent<SurvivalCircle>(EventType.SurvivalCircle);
        if (_circle is null) return;
        bool isHolding = _circle.SubStage == 0;
        if (isHolding) ShowTime((int)TimeToShrinking(_circle).ToInt);
        if (ToSpreadTitle.Object.Active != isHolding) ToSpreadTitle.Object.Active = isHolding;
        if (SpreadingTitle.Object.Active == isHolding) SpreadingTitle.Object.Active = !isHolding;
    }

    /// <summary>The circle itself counts only once it hurts to be outside.</summary>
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
        CountDownTime.Content = _sBuilder.Clear().Append($"{seconds / 60:D2}:{seconds % 60:D2}").ToString();
    }
}
