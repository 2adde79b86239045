using System;
using System.Collections.Generic;
using DravGame.UI;
using Engine.Motion;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows short lines that rise and fade: why a skill cannot be cast, or what a talent or a rune stone does.</summary>
public sealed class PopupTipPanel : BattlePanel
{
    /// <summary>Greatest width of a text, in canvas units: the room between the small map and the key that picks up items.</summary>
    const float Widest = 300;

    /// <summary>Distance from the text box of a lesson to the middle of a new line above it, in canvas units. Leaves room for two rows of text.</summary>
    const float AboveLesson = 36;

    /// <summary>Template of a rising line of text, with a child named "Text". The line disappears at the end of its animation.</summary>
    public SceneObject Template = null!;

    /// <summary>Parent of the rising lines of text that are not in use.</summary>
    public Placement PoolRoot = null!;
    /// <summary>Parent of the rising lines of text that are shown.</summary>
    public Placement TipsRoot = null!;

    /// <summary>Seconds between two rising lines of text from the queue.</summary>
    public float TipDisplayGap = 0.6f;

    readonly Queue<string> pendingStrList = new();
    Colour initColor;
    float tipDisplayLeftSec;

    /// <summary>Height at which lines begin to rise outside lessons, in canvas units.</summary>
    float home;

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.EquipRuneStone, (player, stone, _, _, replaced) => OnStoneWorn(player, stone, replaced) },
        { BattleEvents.InBattlePlayerMakeTalentSelection, OnTalentChosen },
        { BattleEvents.InBattleTriggerPopupTip, OnTip },
    };

    public override Action[] Rehearsal =>
        [() => BattleEvents.InBattleTriggerPopupTip.Trigger("Not ready yet"), () => BattleEvents.InBattleTriggerPopupTip.Trigger("You are in the air")];

    public override void OnCreated()
    {
        base.OnCreated();
        initColor = TextOf(Template)?.Colour ?? Colour.White;
        home = ((RectPlacement)TipsRoot).AnchoredPosition.Y;
    }

    public override void OnFrame()
    {
        tipDisplayLeftSec -= Clock.FrameTime;
        if (tipDisplayLeftSec > 0 || !pendingStrList.TryDequeue(out string? next)) return;
        Show(next);
        tipDisplayLeftSec = TipDisplayGap;
    }

    /// <summary>Shows a rising line of text at once, before all lines in the queue.</summary>
    public void ShowPreemptivePopup(string tip)
    {
        Show(tip);
        tipDisplayLeftSec = TipDisplayGap;
    }

    void OnTip(string tip)
    {
        if (!string.IsNullOrEmpty(tip)) ShowPreemptivePopup(tip);
    }

    void OnStoneWorn(int player, Item stone, Item? replaced)
    {
        if (Match?.GetPlayerCharacter(player) is not { IsMainChar: true }) return;
        foreach (RuneStoneCompareResult change in RuneStoneCompareUtil.GetRuneStoneDiffDesc(stone, replaced)) pendingStrList.Enqueue(change.GetTip(false));
    }

    void OnTalentChosen(Character hero, TalentRecord chosen)
    {
        if (!hero.IsMainChar || hero.Engine.MapScript.GetExpTableItem(chosen.Id) is not { } row) return;
        int text = chosen.SelectedBuffId == row.ChoiceBuff1 ? row.ChoiceBuffInfo1 : row.ChoiceBuffInfo2;
        pendingStrList.Enqueue(UIItemDetail.TalentText(text));
    }

    void Show(string tip)
    {
        KeepOffLesson();
        SceneObject line = PoolRoot.Children.Count > 0 ? PoolRoot.Children[0].Object : Make();
        line.Placement.SetParent(TipsRoot, false);
        line.Placement.LocalPosition = Vec3.Zero;
        line.Placement.LocalScale = Vec3.One;
        if (TextOf(line) is not { } text) return;
        text.Colour = initColor;
        text.Content = tip;
        if (text.Placement is RectPlacement place) place.Size = place.Size with { X = MathF.Min(text.PreferredWidth, Widest) };
        line.Active = true;
    }

    /// <summary>Lets lines rise above the text box of a lesson at the bottom of the screen, which would cover them.</summary>
    void KeepOffLesson()
    {
        var root = (RectPlacement)TipsRoot;
        float height = home;
        foreach (LessonSpeech text in World.All<LessonSpeech>())
            if (text.Object.ActiveInScene) height = MathF.Max(height, text.LowerPart + AboveLesson);
        root.AnchoredPosition = root.AnchoredPosition with { Y = height };
    }

    SceneObject Make()
    {
        SceneObject line = SceneObject.Copy(Template);
        line.Get<TweenPlayer>()?.OnEnd.Add(() =>
        {
            line.Active = false;
            line.Placement.SetParent(PoolRoot, false);
        });
        return line;
    }

    static Text? TextOf(SceneObject line) => line.Placement.Find("Text")?.Object.Get<Text>();
}
