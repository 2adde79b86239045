using System;
using System.Collections.Generic;
using Engine.Motion;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows tips about the match, one after another: in the middle, or at the left for hints about the goal.</summary>
public sealed class BattleTipsPanel : BattlePanel
{
    /// <summary>Distance from the top of the screen to the hint about the goal, in canvas units.</summary>
    const float Gap = 16;
    /// <summary>Distance between the hint about the goal and a panel above it, in canvas units.</summary>
    const float GapBetween = 8;

    /// <param name="duration">Seconds for which the tip is shown.</param>
    public readonly record struct MsgItem(TipsType type, string content, int duration);

    public int DefDuration = 6;
    public SceneObject Common_Tip_Root = null!, LeftHintRoot = null!;

    readonly Queue<MsgItem> msgQueue = new();
    bool isShowing;
    float timeLeft;

    /// <summary>Height of the goal above the hint when the hint appeared. The hint does not move when the goal disappears.</summary>
    float goalHeight;

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.ShowBattleTips, OnTip },
    };

    public override Action[] Rehearsal =>
    [
        static () => BattleEvents.ShowBattleTips.Trigger(TipsType.common, "The point opens in 4", 3),
        static () => BattleEvents.ShowBattleTips.Trigger(TipsType.LeftHint, "Take the point in the middle and hold it.", 3),
    ];

    public override void OnCreated()
    {
        base.OnCreated();
        Hide();
    }

    public override void OnFrame()
    {
        if (isShowing)
        {
            timeLeft -= Clock.FrameTime;
            if (timeLeft <= 0) Hide();
        }
        if (!isShowing && msgQueue.TryDequeue(out MsgItem next)) Show(next);
        if (LeftHintRoot.Active) Place((RectPlacement)LeftHintRoot.Placement);
    }

    void OnTip(TipsType type, string text, int? duration)
    {
        int seconds = duration ?? DefDuration;
        // Players who come back into a match would read all its old tips, one after another.
        if (Lockstep.SecondsBehind > seconds) return;
        // Hints about the goal tell players what to do, so viewers get none.
        if (type != TipsType.LeftHint || !IsWatched) msgQueue.Enqueue(new MsgItem(type, text, seconds));
    }

    void Hide()
    {
        Common_Tip_Root.Active = LeftHintRoot.Active = isShowing = false;
    }

    /// <summary>Shows a tip. A tip that cannot be shown still takes its time: the next one waits until that is over.</summary>
    void Show(MsgItem item)
    {
        isShowing = true;
        timeLeft = item.duration;
        switch (item.type)
        {
            case TipsType.common:
                Write(Common_Tip_Root, "Text_Tip", item.content);
                Common_Tip_Root.Active = true;
                break;
            case TipsType.LeftHint:
                if (string.IsNullOrEmpty(item.content) || LeftHintRoot.Get<ClipPlayer>() is not { } animation) break;
                Write(LeftHintRoot, "Text-Desc", item.content);
                goalHeight = GoalHeight;
                LeftHintRoot.Active = true;
                animation.Play();
                break;
            default:
                MDebug.LogError("Undefine TipsType : " + item.type);
                break;
        }
    }

    /// <summary>Keeps the hint below the ranking, which the player can unfold, and below what tells the goal of the match.</summary>
    void Place(RectPlacement hint) => hint.AnchoredPosition = hint.AnchoredPosition with { Y = -Gap - RankingHeight - goalHeight };

    /// <summary>Height of the ranking in the upper left corner, with the gap below it. In canvas units; 0 without a ranking.</summary>
    internal static float RankingHeight => HeightOf(Hud?.CanvasRank.Live()?.Image_Bg) ?? 0;

    /// <summary>
    /// Height of the panel that tells the goal of the match, or the way out of the hall, with the gap below it. In canvas units; 0 without such a panel.
    /// </summary>
    static float GoalHeight => HeightOf(Hud?.Object.Below<Ceremony_MapTeach>()?.Placement)
        ?? HeightOf(Hud?.Object.Below<Ceremony_ModeTeach>()?.Placement) ?? HeightOf(Hud?.Object.Below<BattleTargest>()?.TipRoot.Placement) ?? 0;

    static float? HeightOf(Placement? panel) => panel is RectPlacement { Object.ActiveInScene: true } other ? other.Size.Y + GapBetween : null;

    static void Write(SceneObject root, string label, string content)
    {
        if (root.Placement.Find(label)?.Object.Get<Text>() is { } text) text.Content = content;
    }
}
