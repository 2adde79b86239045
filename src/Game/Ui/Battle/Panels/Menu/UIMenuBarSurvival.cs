/*
 * Keeps the survival counters current from two sources. The number left arrives with its event,
 * while kills are read from the match's statistics when the player's hero dies or kills, or when
 * the view switches to another hero. The first frame fills all labels, and the total is not
 * changed after that.
 */
using System;
using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>The menu bar of survival matches. Shows how many heroes began the match, how many are left, and how many the player has killed.</summary>
public sealed class UIMenuBarSurvival : BattlePanel
{
    [Saved]
    public sealed class UISurvivalInfo
    {
        public Text? TextRemain, TextAllCount, TextKill;
    }

    public Button? ButtonSetting, ButtonInfo;
    public UISurvivalInfo SurvivalInfo = new();

    /// <summary>Effect that restarts whenever the number of players left changes.</summary>
    public SceneObject? Effect;

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.CharacterDie, OnCharacterDie },
        { BattleEvents.InBattleSurvivalChange, (_, left) => ShowRemain(left) },
        { BattleEvents.InBattleMainPlayerSwitch, _ => ShowKills(Hero) },
    };

    public override Action[] Rehearsal => [() => BattleEvents.InBattleSurvivalChange.Trigger(7, 12), () => BattleEvents.InBattleSurvivalChange.Trigger(4, 7)];

    public override void OnCreated()
    {
        base.OnCreated();
        ButtonSetting?.OnClick.Add(static () => Hud?.OpenSettings());
        ButtonInfo?.OnClick.Add(static () => Util.CallMethod("HeroPopupCtrl", "Awake", []));
    }

    public override void OnFirstFrame()
    {
        if (Match is not { } match) return;
        ShowKills(Hero);
        // The survival component's count is added to the player count, or 0 if the map has no such
        // component: 10 and 2 give "12" left and "/12" in all.
        int count = match.MaxPlayerCount + (match.MapScript.GetLogicComponent<GameLogicSurvivalCheat>()?.CurCheatCount ?? 0);
        ShowRemain(count);
        if (SurvivalInfo.TextAllCount is { } all) all.Content = "/" + TwoDigits(count);
    }

    void OnCharacterDie(Character dead, Character? killer, Damage? damage, Character? actor)
    {
        // Deaths that do not involve the player's hero leave the kills unchanged. A null killer
        // never matches, because hero is not null here.
        if (Hero is { } hero && (hero == dead || hero == killer)) ShowKills(hero);
    }

    void ShowRemain(int count)
    {
        // The first frame also comes through here, so the effect restarts for the starting number
        // too.
        Effect.Restart();
        if (SurvivalInfo.TextRemain is { } text) text.Content = TwoDigits(count);
    }

    void ShowKills(Character? hero)
    {
        if (SurvivalInfo.TextKill is not { } text) return;
        // An unknown hero or missing statistics give an empty label, not "00".
        text.Content = hero is not null && Match?.Stats.GetPlayerStats(hero.PlayerIndex) is { } stats ? TwoDigits(stats.Kill) : "";
    }

    /// <summary>
    /// Pads to two digits: 7 becomes "07", 12 stays "12".
    /// </summary>
    static string TwoDigits(int number) => number <= 9 ? "0" + number : number.ToString();
}
