using System.Collections.Generic;
using System.Linq;
using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>The table of everybody after a match: who has won, how each player did, and what to do next.</summary>
public sealed class UIFinishPanel : SceneComponent
{
    const int NobodyWon = 10101, OurTeam = 10102, You = 10118, Others = 10119, Place = 10120, Grown = 10130;

    /// <summary>Each list holds one row, after which the others are made.</summary>
    public List<UIFinishItem> TeamOne = [], TeamTwo = [];

    public SceneObject ImgWin = null!, ImgLose = null!;

    /// <summary>What was played, where and for how long.</summary>
    public Text timeText = null!;

    /// <summary>Whose rows follow.</summary>
    public Text OursText = null!, TheirsText = null!;

    /// <summary>Over the help that players gave, or what they have grown where nobody helps.</summary>
    public Text[] HelpedTexts = [];

    /// <summary>The scores of our team and of theirs.</summary>
    public Text killBlueText = null!, killRedText = null!;

    /// <summary>Begin the next match without a server; with one, that is up to the lobby.</summary>
    public SceneObject[] KeysAlone = [];
    public SceneObject KeyOnline = null!;

    /// <summary>Who was best, where somebody was.</summary>
    public SceneObject Best = null!;
    public Text BestName = null!;

    static SettlementSystem Result => SettlementSystem.Instance;

    /// <summary>It was opened from the history, and leads back there.</summary>
    static bool IsOld => Result.MatchDay != "";

    static int MyCamp => Result.SettlePlayer?.faction ?? 0;

    /// <summary>Many small camps: what counts is the place.</summary>
    static bool IsForPlaces => (LevelMode)Result.m_LevelMode is LevelMode.IO or LevelMode.Survival;

    public override void OnFirstFrame()
    {
        List<DravBattlePlayer> players = DravNetworkManager.Instance.BattleInfomation?.BattleMemInfoList ?? [];
        ShowMatch();
        ShowPlayers(players);
        // Whoever looked at other heroes meanwhile has moved the camera.
        DravUIManager.Ins.SetUICameraControllerTrans((int)UI3DCameraController.EnCameraTransfer.HeroIntroTransIntro);
        if (players.Find(static player => player.IsSelf) is { } me) DravUIManager.Ins.CreateUIModel(me.HeroID, Vec3.Zero, Vec3.Zero, false, me.SkinID);
        foreach (SceneObject key in KeysAlone) key.Active = SettlementSystem.IsOffline && !IsOld;
        KeyOnline.Active = !SettlementSystem.IsOffline || IsOld;
    }

    public void RefreshData(bool win)
    {
        Object.Active = true;
        ImgWin.Active = win;
        ImgLose.Active = !win;
    }

    public void BackToRoom()
    {
        if (IsOld) Util.CallMethod("HistoryCtrl", "Awake", []);
        else if (SettlementSystem.IsOffline) Result.ReturnToIntro(false);
        else Result.AskToLeave();
    }

    public void PlayAgain() => ProcessDebugLevel.PlayAgain();
    public void ChooseHero() => Util.CallMethod("HeroOverviewCtrl", "ForNextMatch", []);
    public void ClosePanelBackToRoom() => Object.Active = false;

    void ShowMatch()
    {
        RefreshData(MyCamp == Result.BattleResultWinCamp);
        if (IsForPlaces && Result.BattleIOFocusPlayerRank > 0) Head(string.Format(Say(Place), Result.BattleIOFocusPlayerRank));
        else if (Result.BattleResultWinCamp == 0) Head(Say(NobodyWon));
        timeText.Content = $"{Result.ModeName}  ·  {Result.MapName}  ·  {(IsOld ? Result.MatchDay : $"{Result.MatchSeconds / 60}:{Result.MatchSeconds % 60:00}")}";
        if (Result.BattleResultMapScore.Split('&') is [var ours, var theirs]) (killBlueText.Content, killRedText.Content) = (ours, theirs);
    }

    void ShowPlayers(List<DravBattlePlayer> players)
    {
        DravBattlePlayer? best = players.Find(static player => player.ExpressMedal[SettlementSystem.BestMedal]);
        Fill(TeamOne, players.Where(static player => player.Camp == MyCamp), best);
        Fill(TeamTwo, players.Where(static player => player.Camp != MyCamp), best);
        if (IsForPlaces) (OursText.Content, TheirsText.Content) = (Say(TeamOne.Count == 1 ? You : OurTeam), Say(Others));
        if (SettlementSystem.IsGrowth)
            foreach (Text head in HelpedTexts) head.Content = Say(Grown);
        Best.Active = best is not null;
        BestName.Content = best?.DravPlayerBase.PlayerName ?? "";
    }

    static string Say(int text) => StringMgr.GetStrByID(eStringTypeEnum.UI, text);

    void Head(string word)
    {
        foreach (SceneObject head in (SceneObject[])[ImgWin, ImgLose])
            if (head.Below<Text>() is { } text) text.Content = word;
    }

    /// <summary>The best first.</summary>
    static void Fill(List<UIFinishItem> rows, IEnumerable<DravBattlePlayer> players, DravBattlePlayer? best)
    {
        if (rows is not [{ } model, ..])
        {
            MDebug.LogError("not sign prefab.");
            return;
        }
        DravBattlePlayer[] sorted = [.. players.OrderByDescending(SettlementSystem.WorthOf)];
        while (rows.Count < sorted.Length) rows.Add(SceneObject.Copy(model.Object, model.Placement.Parent).Get<UIFinishItem>()!);
        for (int i = 0; i < rows.Count; i++)
        {
            rows[i].Object.Active = i < sorted.Length;
            if (i < sorted.Length) rows[i].RefreshData(sorted[i], sorted[i] == best);
        }
    }
}
