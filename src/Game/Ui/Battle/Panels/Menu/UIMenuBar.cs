/*
 * Shows the player's progress in the labels that the template supplies, and connects the buttons
 * to the menu, the heroes' page and the bag. Listen subscribes only to events whose labels exist,
 * and the handlers read the current values from the hero or the match's statistics, so no counts
 * are kept here. Level and experience are also filled on the first frame, while kills, deaths and
 * assists wait for an event.
 */
using System;
using DravGame.UI;
using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>
/// Buttons for the menu, the hero and the bag, with the player's kills, level and experience. Templates leave out what their mode does not have.
/// </summary>
public sealed class UIMenuBar : BattlePanel
{
    /// <summary>Labels with the kills, deaths and assists of the player.</summary>
    [Saved]
    public sealed class UIKdaInfo
    {
        public Text? TextKill, TextDeath, TextAssist;
    }

    /// <summary>Labels with the level and the experience of the player in the growth mode.</summary>
    [Saved]
    public sealed class UIPlayerInfo
    {
        public Text? TextLevel, TextExp;
        public RectPlacement? SliderExp;
    }

    /// <summary>
    /// ShowBrief scales only the width, so a share of 0.4 makes the bar 60 by 14.
    /// </summary>
    static readonly Vec2 fullBar = new(150, 14);

    public Button? ButtonSetting, ButtonInfo, ButtonBag;
    public UIKdaInfo GroupKDA = new();
    public UIPlayerInfo GroupPlayerBrief = new();

    protected override EventHandlers Heard => field ??= Listen();

    public override Action[] Rehearsal =>
        [() => ShowKda(Hero), () => GroupKDA.TextKill!.Content = "12", () => Hud!.OpenSettings()];

    public override void OnCreated()
    {
        base.OnCreated();
        ButtonSetting?.OnClick.Add(static () => Hud?.OpenSettings());
        ButtonInfo?.OnClick.Add(static () => Util.CallMethod("HeroPopupCtrl", "Awake", []));
        ButtonBag?.OnClick.Add(static () => UIBag.Open(true));
    }

    public override void OnFirstFrame()
    {
        if (Hero is { } hero) ShowBrief(hero);
    }

    EventHandlers Listen()
    {
        var heard = new EventHandlers(this);
        // TextLevel stands for its whole group: without it, neither the experience label nor the
        // bar is updated.
        if (GroupPlayerBrief.TextLevel is not null) heard.Add(BattleEvents.CharacterExpCahnged, OnExpChanged);
        // TextKill likewise decides for deaths and assists.
        if (GroupKDA.TextKill is null) return heard;
        heard.Add(BattleEvents.CharacterDie, (dead, killer, _, _) =>
        {
            if (Hero is { } hero && (hero == dead || hero == killer)) ShowKda(hero);
        });
        heard.Add(BattleEvents.CharacterAssistKill, (_, _, _) => ShowKda(Hero));
        return heard;
    }

    void OnExpChanged(Character grown)
    {
        // ShowBrief reads the gathered experience from PropertyComp, so a hero without it is
        // skipped.
        if (grown is { IsMainChar: true, PropertyComp: not null }) ShowBrief(grown);
    }

    /// <summary>Shows the level of a hero, and the progress towards the next level.</summary>
    void ShowBrief(Character? hero)
    {
        if (GroupPlayerBrief is not { TextLevel: { } level } brief) return;
        level.Content = hero?.Level.ToString() ?? "";
        if (brief.TextExp is { } text && hero is null) text.Content = "";
        if (hero?.Engine.MapScript.GetExpTableItem(hero.CharacterID, hero.Level) is not { } row) return;
        VFixedPoint coefficient = hero.Info[CharacterPropertyType.LevelExpCoef];
        // IOSumExp is a running total, so the row's sum is subtracted first. With a total of 250,
        // a sum of 200 and 100 needed, the label reads 50/100 and the bar is 75 wide.
        int gathered = hero.PropertyComp.IOSumExp - row.GetSumExp(coefficient), needed = row.GetLevelUpExp(coefficient);
        if (brief.TextExp is { } label) label.Content = $"{Math.Min(gathered, needed)}<color=#acabad>/{needed}</color>";
        // Nothing needed gives an empty bar instead of a division by zero.
        float share = needed > 0 ? Math.Clamp((float)gathered / needed, 0, 1) : 0;
        if (brief.SliderExp is { } bar) bar.SizeDelta = fullBar with { X = fullBar.X * share };
    }

    void ShowKda(Character? hero)
    {
        // Without a hero or statistics, the labels become empty.
        var stats = hero is null ? null : Match?.Stats.GetPlayerStats(hero.PlayerIndex);
        if (GroupKDA.TextKill is { } kills) kills.Content = stats?.Kill.ToString() ?? "";
        if (GroupKDA.TextDeath is { } falls) falls.Content = stats?.Death.ToString() ?? "";
        if (GroupKDA.TextAssist is { } help) help.Content = stats?.Assistant.ToString() ?? "";
    }
}
