using System;
using System.Collections.Generic;
using Engine.Motion;
using Engine.Ui;

namespace DravGame;

/// <summary>Tells players who know the game the goal of the match, in up to three lines. Disappears after ten seconds, or when the player closes it.</summary>
public sealed class BattleTargest : BattlePanel
{
    const int Lines = 3, FirstText = 90, ShownSeconds = 10;
    const float SlideWay = 300, SlideSeconds = 1;

    public SceneObject TargetRoot = null!, TipRoot = null!;
    public List<Text> Texts = [];
    public Button? HideBtn, BgHideBtn;

    bool isHiding;

    /// <summary>Seconds until the text about the match's goal disappears; 0 while the countdown does not run.</summary>
    float leftSec;

    public override void OnCreated()
    {
        base.OnCreated();
        // Viewers of a live match have the list of a team in the same corner of the screen.
        if (Match is { Type: LevelType.Watching } || DravNetworkManager.Instance.BattleCountWithinTeachingLimit(true) || !Fill())
        {
            Object.Active = false;
            return;
        }
        HideBtn?.OnClick.Add(OnHideTarget);
        BgHideBtn?.OnClick.Add(OnHideTarget);
        TargetRoot.Active = true;
        if (!DravUIManager.Instance.IsLoading) StartCountdown();
    }

    public override void OnEnabled()
    {
        base.OnEnabled();
        MessageManager.RegistMessage(MessageLocal.LoadingStatusChange, OnLoadingStatusChange);
    }

    public override void OnDisabled()
    {
        base.OnDisabled();
        MessageManager.UnRegistMessage(MessageLocal.LoadingStatusChange, OnLoadingStatusChange);
    }

    public override void OnFrame()
    {
        if (isHiding || leftSec <= 0) return;
        leftSec -= Clock.RealFrameTime;
        if (leftSec <= 0) OnHideTarget();
    }

    public void StartCountdown() => leftSec = ShownSeconds;

    public void OnHideTarget()
    {
        if (isHiding) return;
        isHiding = true;
        Placement tip = TipRoot.Placement;
        Tween.Start(this, tip.LocalPosition.X, Placement.LocalPosition.X + SlideWay, SlideSeconds, Ease.Out,
            now => tip.LocalPosition = tip.LocalPosition with { X = now }, () => Object.Active = false);
    }

    /// <summary>Fills the lines about the match's goal. Returns false when the map has no text for them.</summary>
    bool Fill()
    {
        int map = Match?.MapConfig?.ID ?? 0, filled = 0;
        for (int i = 0; i < Math.Min(Texts.Count, Lines); i++)
        {
            int id = map * 100 + FirstText + i;
            Texts[i].Content = StringMgr.Contains(eStringTypeEnum.Map, id) ? StringMgr.GetStrByID(eStringTypeEnum.Map, id) : "";
            Texts[i].Object.Active = Texts[i].Content != "";
            if (Texts[i].Object.Active) filled++;
        }
        return filled > 0;
    }

    void OnLoadingStatusChange(Message message)
    {
        if (MainLoop.Instance?.ctrl.CurrProcType == E_ProcType.PROC_GAME && !message.GetParam<bool>(0)) StartCountdown();
    }
}
