using System.Globalization;
using Engine.Ui;

namespace DravGame;

/// <summary>How much cargo both camps have, when the next lands, and who has just taken some.</summary>
public sealed class TreasurePanel : BattlePanel
{
    const int LandsText = 1104, OursText = 1106, TheirsText = 1107;
    const float MessageSeconds = 3;

    /// <summary>Seconds for which the start of the match has the screen for itself.</summary>
    const int QuietStart = 16;

    public Text HintContentText = null!, TeamOneNumText = null!, TeamOneNumMaxText = null!, TeamTwoNumText = null!, TeamTwoNumMaxText = null!;
    public SceneObject HintObject = null!;

    VFixedPoint lastRemainTime;
    float scoreChangeTipLeftSec;

    public override System.Action[] Rehearsal => [() => OnScoreChange(CampType.Camp1), () => OnScoreChange(CampType.Camp2)];

    protected override bool HearsWhileHidden => false;

    protected override EventHandlers Heard => field ??= new(this) { { BattleEvents.TeamBattleOccupyScoreChange, (_, _, camp) => OnScoreChange(camp) } };

    static HourGlassOccupyMode? Mode => Match?.MapScript as HourGlassOccupyMode;

    public override void OnCreated()
    {
        base.OnCreated();
        if (Hud is { } hud) hud.CanvasTreasure = this;
        HintObject.Active = false;
    }

    public override void OnFrame()
    {
        if (Match is not { State: BattleEngine.EState.Running } match || Mode is not { } mode) return;
        UpdateScoreUi(mode);
        if (scoreChangeTipLeftSec > 0) scoreChangeTipLeftSec -= Clock.RealFrameTime;
        else ShowCountDown(mode, (int)(match.Dt * match.Ticks).ToInt);
    }

    public void UpdateScoreUi(HourGlassOccupyMode mode)
    {
        TeamOneNumText.Content = Number(mode.GetMyScore());
        TeamTwoNumText.Content = Number(mode.GetEnemyScore());
        TeamOneNumMaxText.Content = TeamTwoNumMaxText.Content = Number(mode.WinerNeedScore);
    }

    void ShowCountDown(HourGlassOccupyMode mode, int elapsed)
    {
        VFixedPoint remain = mode.GetRemainTime();
        bool isFirst = mode is { CurrentDot.FallState: DotState.Waiting, Camp1Score: 0, Camp2Score: 0 };
        HintObject.Active = remain >= VFixedPoint.One && !(isFirst && elapsed < QuietStart);
        if (!HintObject.Active) lastRemainTime = VFixedPoint.Zero;
        else if (remain.ToInt != lastRemainTime.ToInt)
        {
            lastRemainTime = remain;
            HintContentText.Content = Map(LandsText).Replace("#Time#", Number((int)remain.ToInt));
        }
    }

    void OnScoreChange(CampType camp)
    {
        scoreChangeTipLeftSec = MessageSeconds;
        lastRemainTime = VFixedPoint.Zero;
        HintObject.Active = true;
        HintContentText.Content = Map((int)camp == Hero?.Camp ? OursText : TheirsText);
        if (Mode is { } mode) UpdateScoreUi(mode);
    }

    static string Map(int text) => StringMgr.GetStrByID(eStringTypeEnum.Map, text);
    static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);
}
