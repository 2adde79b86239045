using System;
using System.Globalization;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows how far both camps are in holding the contested point. Blue is the player's side. Both progress bars grow away from the clock.</summary>
public sealed class UIOccupyProgress : TwoCampPanel
{
    const string Contested = "目标点争夺中";
    const int OpensText = 2503, MineText = 2504, TheirsText = 2505;
    const float NoticeSeconds = 3;

    public Image? progressBlue, progressRed, cdBlue, cdRed;
    public Text textBlue = null!, textRed = null!, countBlue = null!, countRed = null!, timeTip = null!, controlTip = null!;
    public Text campTipText1 = null!, campTipText2 = null!;

    /// <summary>Mark at the outer end of a camp's progress bar.</summary>
    public RectPlacement slashBlue = null!, slashRed = null!;

    public SceneObject timeTips = null!, controlTips = null!;

    /// <summary>Difference in length between a full and an empty progress bar of a camp, in canvas units.</summary>
    public float maxSize = 148;

    float controlShowLeftSec;

    protected override EventHandlers Heard => field ??= new(this) { { BattleEvents.EnterOverTime, AnnounceExtraTime } };

    public override Action[] Rehearsal =>
    [
        () => SetCountdownTip(VFixedPoint.Create(4)),
        () =>
        {
            SetCountdownTip(VFixedPoint.Zero);
            SetOccupyProgress(0.97f, 0.27f);
            SetCount(2, 1);
            SetCdBlue(true, 1);
        },
        () => ShowBothCampTip(true),
        () => ShowControler(true),
    ];

    static OccupyMode? Mode => Match?.MapScript as OccupyMode;

    public override void OnFirstFrame()
    {
        foreach (Text text in new[] { campTipText1, campTipText2, timeTip, controlTip, countBlue, countRed }) Say(text, "");
        if (Hud?.RootTime?.Placement.Find("Static-Bg") is { } ground) ground.Object.Active = false;
        if (Mode is { } mode) mode.uiProgressBar = this;
    }

    public override void OnFrame()
    {
        if (controlTips.Active && (controlShowLeftSec -= Clock.RealFrameTime) <= 0) controlTips.Active = false;
        if (Mode is not { } mode) return;
        OvertimeRoot.Active = mode.mMatchStage == MatchStage.Overtime;
        ShowLead(mode);
        mode.Fill(this);
    }

    /// <summary>Sets how far each side is in holding the contested point, from 0 to 1.</summary>
    public void SetOccupyProgress(float allyPercent, float enemyPercent)
    {
        SetBlueprogress(allyPercent, maxSize);
        SetRedprogress(enemyPercent, maxSize);
    }

    public void SetBlueprogress(float percent, float maxSize) => SetProgress(progressBlue, slashBlue, textBlue, percent, maxSize, -1);
    public void SetRedprogress(float percent, float maxSize) => SetProgress(progressRed, slashRed, textRed, percent, maxSize, 1);

    /// <summary>Shows the number of heroes that each side has at the contested point.</summary>
    public void SetCount(int allyCount, int enemyCount)
    {
        SetBlueCount(allyCount);
        SetRedCount(enemyCount);
    }

    public void SetBlueCount(int count) => Say(countBlue, Number(count));
    public void SetRedCount(int count) => Say(countRed, Number(count));

    /// <summary>Shows the time until the contested point opens, in whole seconds including the current one. 0 hides the text.</summary>
    public void SetCountdownTip(VFixedPoint coolDown)
    {
        timeTips.Active = coolDown > VFixedPoint.Zero;
        timeTip.Content = timeTips.Active ? Map(OpensText).Replace("#Time#", Number((int)coolDown.ToFloat + 1)) : "";
    }

    public void ShowBothCampTip(bool isShown) => Say(campTipText1, isShown ? StringMgr.GetWord(Contested) : "");
    public void ShowControlTip(bool isShown) => Say(campTipText2, isShown ? StringMgr.GetWord(Contested) : "");

    public void SetCdBlue(bool clockWise, float fillAmount) => SetCd(cdBlue, clockWise, fillAmount);
    public void SetCdRed(bool clockWise, float fillAmount) => SetCd(cdRed, clockWise, fillAmount);

    /// <summary>Shows for a moment which camp has taken the control point. For scripts: the match itself announces by a notice which player takes it.</summary>
    public void ShowControler(bool isMyCamp)
    {
        controlTips.Active = true;
        controlTip.Content = Map(isMyCamp ? MineText : TheirsText);
        controlShowLeftSec = NoticeSeconds;
    }

    /// <summary>Sets the text of a label, and hides the plate behind the label if the text is empty.</summary>
    static void Say(Text text, string content)
    {
        text.Content = content;
        if (text.Placement.Parent is { } around) around.Object.Active = content != "";
    }

    static void SetProgress(Image? bar, RectPlacement marker, Text text, float percent, float maxSize, int side)
    {
        if (bar.Live() is null) return;
        SetSide(bar!, marker, percent * maxSize, side);
        text.Content = Percents[OccupyMode.PercentOf(percent)];
    }

    static void SetCd(Image? ring, bool clockWise, float fillAmount)
    {
        if (ring.Live() is null) return;
        (ring!.FillsBackward, ring.FillAmount) = (!clockWise, fillAmount);
    }

    static string Map(int text) => StringMgr.GetStrByID(eStringTypeEnum.Map, text);
    static string Number(int count) => count < 1 ? "" : count.ToString(CultureInfo.InvariantCulture);
}
