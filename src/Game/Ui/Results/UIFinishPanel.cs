using System.Collections.Generic;
using System.Linq;
using Engine.Ui;

namespace DravGame;

/// <summary>The table of everybody after a match: who has won, how each player did, and what to do next.</summary>
public sealed class UIFinishPanel : SceneComponent
{
    const int NobodyWon = 10101;

    /// <summary>Each list holds one row, after which the others are made.</summary>
    public List<UIFinishItem> TeamOne = [], TeamTwo = [];

    public SceneObject ImgWin = null!, ImgLose = null!;

    /// <summary>What was played, where and for how long.</summary>
    public Text timeText = null!;

    /// <summary>The scores of our team and of theirs.</summary>
    public Text killBlueText = null!, killRedText = null!;

    /// <summary>Begin the next match without a server; with one, that is up to the lobby.</summary>
    public SceneObject[] KeysAlone = [];
    public SceneObject KeyOnline = null!;

    /// <summary>Who was best, where somebody was.</summary>
    public SceneObject Best = null!;
    public Text BestName = null!;

    static SettlementSystem Result => SettlementSystem.Instance;

    public override void OnFirstFrame()
    {
        int mine = Result.SettlePlayer?.faction ?? 0;
        RefreshData(mine == Result.BattleResultWinCamp);
        if (Result.BattleResultWinCamp == 0 && ImgLose.Below<Text>() is { } word) word.Content = StringMgr.GetStrByID(eStringTypeEnum.UI, NobodyWon);
        timeText.Content = $"{Result.ModeName}  ·  {Result.MapName}  ·  {Result.MatchSeconds / 60}:{Result.MatchSeconds % 60:00}";
        if (Result.BattleResultMapScore.Split('&') is [var ours, var theirs]) (killBlueText.Content, killRedText.Content) = (ours, theirs);

        List<DravBattlePlayer> players = DravNetworkManager.Instance.BattleInfomation?.BattleMemInfoList ?? [];
        DravBattlePlayer? best = players.Find(static player => player.ExpressMedal[SettlementSystem.BestMedal]);
        Fill(TeamOne, players.Where(player => player.Camp == mine), best);
        Fill(TeamTwo, players.Where(player => player.Camp != mine), best);
        if (players.Find(static player => player.IsSelf) is { } me) DravUIManager.Ins.CreateUIModel(me.HeroID, Vec3.Zero, Vec3.Zero, false, me.SkinID);
        foreach (SceneObject key in KeysAlone) key.Active = SettlementSystem.IsOffline;
        KeyOnline.Active = !SettlementSystem.IsOffline;
        Best.Active = best is not null;
        BestName.Content = best?.DravPlayerBase.PlayerName ?? "";
    }

    public void RefreshData(bool win)
    {
        Object.Active = true;
        ImgWin.Active = win;
        ImgLose.Active = !win;
    }

    public void BackToRoom() => Result.ReturnToIntro(false);
    public void PlayAgain() => ProcessDebugLevel.PlayAgain();
    public void PlayOtherHero() => ProcessDebugLevel.PlayOtherHero();
    public void ClosePanelBackToRoom() => Object.Active = false;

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
