using System;
using System.Globalization;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>Shows how much cargo both camps have, when the next cargo lands, and which camp has just captured some.</summary>
public sealed class TreasurePanel : BattlePanel
{
    const int LandsText = 1104, OursText = 1106, TheirsText = 1107;
    const float MessageSeconds = 3, KillPreMessageDuration = 2;

    /// <summary>Seconds at the start of a match in which no countdown to the next cargo is shown, because the effects of the start need the screen.</summary>
    const int QuietStart = 16;

    public Text HintContentText = null!, TeamOneNumText = null!, TeamOneNumMaxText = null!, TeamTwoNumText = null!, TeamTwoNumMaxText = null!;
    public SceneObject HintObject = null!;

    /// <summary>Elements for messages about the cargo, from the top, each with the parts "Text" and "Image".</summary>
    public SceneObject[] KillTips = [];

    /// <summary>Element for a message about something that was picked up.</summary>
    public SceneObject? GetTipObj;

    VFixedPoint lastRemainTime;
    float scoreChangeTipLeftSec;

    /// <summary>The camp that has captured the last cargo.</summary>
    CampType taker;

    public override Action[] Rehearsal => [() => OnScoreChange(CampType.Camp1), () => OnScoreChange(CampType.Camp2), () => TreasureMessageShow("The crane is free")];

    protected override bool HearsWhileHidden => false;

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.TeamBattleOccupyScoreChange, (_, _, camp) => OnScoreChange(camp) },
        { BattleEvents.InBattleMainPlayerSwitch, _ =>
            {
                if (scoreChangeTipLeftSec > 0) ShowTaker();
            }
        },
    };

    static HourGlassOccupyMode? Mode => Match?.MapScript as HourGlassOccupyMode;

    public override void OnCreated()
    {
        base.OnCreated();
        if (Hud is { } hud) hud.CanvasTreasure = this;
        HintObject.Active = false;
    }

    public override void OnFrame()
    {
        if (Match is not { State: BattleEngine.EState.Running } match || Mode is not { } mode)
        {
            // Otherwise the hint about the cargo would be visible behind the match's result.
            HintObject.Active = false;
            return;
        }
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

    /// <summary>Shows a message about the cargo for two seconds. When all elements are in use, the oldest message is removed.</summary>
    public void TreasureMessageShow(string text)
    {
        if (KillTips is not [.., var last]) return;
        SceneObject? free = Array.Find(KillTips, static tip => !tip.ActiveInScene);
        if (free is null) RefreshKillMessage();
        Fill(free ?? last, text, null);
        HideKillTips(KillPreMessageDuration);
    }

    /// <summary>Removes the first message about the cargo, and moves all others up.</summary>
    public void RefreshKillMessage()
    {
        for (int i = 0; i < KillTips.Length; i++)
        {
            if (i + 1 < KillTips.Length && KillTips[i + 1] is { Active: true } next) Fill(KillTips[i], Part<Text>(next).Content, Part<Image>(next).Sprite);
            else KillTips[i].Active = false;
        }
    }

    public void HideKillTips(float seconds) => Later(seconds, RefreshKillMessage);
    public void HideGetTips(float seconds) => Later(seconds, () => GetTipObj.Live()?.Active = false);

    static void Fill(SceneObject tip, string text, Sprite? picture)
    {
        Part<Text>(tip).Content = text;
        Image image = Part<Image>(tip);
        image.Sprite = picture ?? image.Sprite;
        image.SetNativeSize();
        tip.Active = true;
    }

    static T Part<T>(SceneObject tip) where T : Widget => tip.Placement.Find(typeof(T).Name)!.Object.Get<T>()!;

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
        if (Lockstep.IsFarBehind) return;
        scoreChangeTipLeftSec = MessageSeconds;
        lastRemainTime = VFixedPoint.Zero;
        HintObject.Active = true;
        taker = camp;
        ShowTaker();
        if (Mode is { } mode) UpdateScoreUi(mode);
    }

    void ShowTaker() => HintContentText.Content = Map((int)taker == Hero?.Camp ? OursText : TheirsText);

    static string Map(int text) => StringMgr.GetStrByID(eStringTypeEnum.Map, text);
    static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);
}
