using System;
using System.Collections;
using DravGame.UI;
using Engine.Motion;
using Engine.Sounds;
using Engine.Ui;
using Kessbar;

namespace DravGame;

// Shows the end of a match, until the panel with the result or the rank opens.
public sealed partial class MainUI
{
    /// <summary>Seconds from the end of the match until the panel with the result or the rank opens.</summary>
    public const int PlayFinishTime = 8;

    const int LastWinningRank = 3;

    /// <summary>Seconds for which the result's music goes on while a page explains the player's death. Then the menu's music replaces it.</summary>
    const float RestOfTune = 5;
    const int WonText = 11, LostText = 12, RankText = 15;

    public void ShowResultTips(int winner)
    {
        ClearField();
        Cheer(winner);
        bool hasWon = winner == DravNetworkManager.Instance.MainSocketPlayer?.faction;
        SoundPlayer.Once(hasWon ? "event:/BGM/audio_Battle_Victory01" : "event:/BGM/audio_Battle_Failure01");
        Run(ShowTipLater(hasWon));
    }

    /// <param name="rank">Final place of the player.</param>
    public void ShowIOFinishPanel(int rank)
    {
        ClearField();
        LuaHelper.GetMusicManager()?.PlayMusic(rank > LastWinningRank ? "Sounds/audio_Battle_Failure01" : "Sounds/audio_Battle_Victory01", false);
        Run(ShowRankLater(rank));
    }

    public void ShowFinishPanel() => Later(FinishDelay, static () => SettlementSystem.Instance.ShowFinishPanel());

    public void ShowRankPanel() => Later(FinishDelay, static () => Util.CallMethod("RankFinishCtrl", "Awake", []));

    static float CameraMoveDuration =>
        GameConst.EndCameraMoveTime.Number + GameConst.EndCameraStayTime.Number;

    static float EndEffectDelay => (CameraController.Instance?.OffsetAnimationDuration ?? 0) + CameraMoveDuration;

    float FinishDelay => PlayFinishTime + (Engine is { Mode: LevelMode.Team or LevelMode.Rank } ? CameraMoveDuration : 0);

    /// <summary>Hides everything that lies over the view of the field at the end of the match, and stops the match's music before that of the result.</summary>
    void ClearField()
    {
        foreach (SceneObject? part in HiddenAtEnd) part.Live()?.Active = false;
        // The label with the number of viewers is destroyed instead of hidden, because the next count would show it again.
        TextLiveWatchCount.Live()?.Placement.Parent?.Object.Destroy();
        Hide<BattleCeremony>();
        Hide<MonsterGeneratePanel>();
        Hide<SurvivalWatchPanel>();
        Hide<ScuffleModeRankPanel>();
        if (Settings is { Object.Active: true } menu) menu.CloseSettingPanel();
        DravUIManager.Instance.ClosePanel("HeroPopupPanel");
        World.All<ConfirmPanel>().ForEach(static question => question.Refuse());
        // The screen effects do not end by themselves, because a match that is over sends no more events.
        World.All<ScreenEffectManager>().ForEach(static effects => effects.HideAll());
        World.All<UIReplay>().ForEach(static record => record.Object.Active = false);
        LuaHelper.GetMusicManager()?.GetStudioEmitter().Stop(fades: true);
        CameraController.Instance?.StartEndAnim();
    }

    void Hide<T>() where T : BattlePanel => Object.Below<T>()?.Object.Active = false;

    /// <summary>Lets the winners celebrate, and sends the camera to the winner who stands nearest to the map's final camera position.</summary>
    void Cheer(int winners)
    {
        Placement? focus = MapDataHolder.Instance.Live()?.EndCameraFocusPoint.Live();
        Vec3 place = focus?.Position ?? Vec3.Zero, nearest = place;
        float least = float.PositiveInfinity;
        foreach (Character hero in Engine?.GetCharactersByCamp(winners) ?? [])
        {
            if (hero is not { Type: CharacterType.Player, Alive: true } || hero.Actor.Live() is not { } actor) continue;
            actor.Object.Below<StateAnimator>()?.Play("Show");
            float distance = Vec3.Distance(hero.Position.vec3, place);
            if (actor.IsVisible && distance < least) (least, nearest) = (distance, hero.Position.vec3);
        }
        // The camera is higher at the end of a match. It steps back, so that the winner stays in the middle of the picture.
        if (focus is not null) focus.Position = nearest + (CameraController.Instance?.StepBackAtEnd ?? Vec3.Zero);
    }

    IEnumerator ShowTipLater(bool hasWon)
    {
        yield return EndEffectDelay;
        if (Engine is { Mode: LevelMode.IO or LevelMode.Survival })
        {
            if (CanvasRank.Live() is { } ranks) SetTip(0, RankText, text => text.Replace("#Number#", ranks.SelfRank));
            if (ResultTips is [{ } rankTip, ..]) rankTip.Active = true;
            yield break;
        }
        LuaHelper.GetMusicManager()?.PlayMusic(hasWon ? "event:/UI/ui_victory" : "event:/UI/ui_lose", false);
        int shown = hasWon ? 0 : 1;
        SetTip(shown, hasWon ? WonText : LostText, static text => text);
        if (shown < ResultTips.Length && ResultTips[shown] is { } tip) tip.Active = true;
        if (ResultTips is not [{ Placement.Parent.Object: { } all }, ..]) yield break;
        all.Restart();
    }

    void SetTip(int number, int textId, Func<string, string> fill)
    {
        if (number < ResultTips.Length && ResultTips[number]?.Below<Text>() is { } label)
            label.Content = fill(StringMgr.GetStrByID(eStringTypeEnum.UI, textId));
    }

    IEnumerator ShowRankLater(int rank)
    {
        yield return EndEffectDelay;
        IOResultPanel? panel = IOResultPanel.Create(rank);
        yield return SettlementTimeSettings.survivalResultRankDuration;
        // If no page explains the player's death in a survival match, the player's place stays visible until the result opens: the screen would be empty.
        if (Engine is { Mode: LevelMode.Survival } && !SurvivalDeathTeaching.shouldShowTeaching) yield break;
        panel.Live()?.Object.Destroy();
        CanvasRank.Live()?.ShowResult();
        if (UISurvivalDeathTeaching.CreateIfRequired(rank, true, false, true, true) is not { } page) yield break;
        yield return RestOfTune;
        // Plays the menu's music for players who still read the explanation of their death.
        if (page.Live() is not null) LuaHelper.GetMusicManager()?.PlayMusic("Sounds/Menu_BGM", true);
    }
}
