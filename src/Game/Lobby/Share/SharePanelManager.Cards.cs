using System;
using System.Collections.Generic;
using System.Linq;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

// Fills in the contents of the cards that players can share.
public sealed partial class SharePanelManager
{
    const int TeamTitle = 6, ThreeTeamsTitle = 7, MostOfASide = 5;

    static DravBattleInfo? Battle => DravNetworkManager.Instance.BattleInfomation;
    static DravBattlePlayer? Me => Battle?.BattleMemInfoDic.GetValueOrDefault(Battle.CharacterMainCharIndex);

    public void SetSlogan(string slogan) => Write(SharePanelType.Common, ("SloganBG/Slogan", slogan));
    public void SetMyInfo(string id, Sprite? icon) => Write(SharePanelType.Common, ("PlayerIcon", icon), ("PlayerIcon/PlayerID", id));
    public void SetQRImage(Sprite? qrImage) => Write(SharePanelType.Common, ("QR", qrImage));
    public void SetQRImage(string qrImage) => SetQRImage(Engine.Content.Store.Load<Sprite>(qrImage));
    public void SetShareFinishText(string txt) => Write(SharePanelType.FinishedSharing, ("Title", txt));

    public void SetChickenData(int myRanking, int totalPlayerNumber, string modeName, string eatChickenSlogan, int lifeMins,
        int lifeScnds, SharePlayerInfo[] playerInfos)
    {
        WriteRank(SharePanelType.Chicken, myRanking, totalPlayerNumber, modeName);
        Write(SharePanelType.Chicken, ("Title", eatChickenSlogan), ("LifeTime/MinsNumber", lifeMins), ("LifeTime/ScndsNumber", lifeScnds),
            ("LifeTime", lifeMins + lifeScnds > 0));
        SetPlayerInfos(playerInfos);
    }

    public void SetIOData(int myRanking, int totalPlayerNumber, string modeName, string score, int killedNumber, int deadNumber)
    {
        WriteRank(SharePanelType.IO, myRanking, totalPlayerNumber, modeName);
        Write(SharePanelType.IO, ("Title", score), ("KillNumber", killedNumber), ("DeadNumber", deadNumber));
    }

    /// <param name="teamKillNumber">Number of the team's kills, or -1 to hide it.</param>
    public void SetTeamWorkData(string modeName, string title, int teamKillNumber, int enemyKillNumber, SharePlayerInfo[] playerInfos)
    {
        bool counts = teamKillNumber != -1;
        Write(SharePanelType.TeamWork, ("ModeBG/ModeInfo", modeName), ("Title", title), ("KillNumber", teamKillNumber),
            ("DeadNumber", enemyKillNumber), ("Detail", counts), ("KillNumber", counts));
        SetPlayerInfos(playerInfos);
    }

    public void SetGodData(string modeName, string title, int killed, int dead, int sideKick, int teamKillNumber, int enemyKillNumber,
        string actorResourceName, string background)
    {
        Write(SharePanelType.GodOfWar, ("ModeInfo", modeName), ("Title", title), ("killNumber", killed), ("DeadNumber", dead), ("SideKickNumber", sideKick),
            ("TeamKillNumber", teamKillNumber), ("TeamDeadNumber", enemyKillNumber));
        SetArtBG(actorResourceName, background);
    }

    public void SetMVPData(string modeName, string title, int killed, int dead, int sideKick, int teamKillNumber, int enemyKillNumber,
        string actorResourceName, string background) =>
        SetGodData(modeName, title, killed, dead, sideKick, teamKillNumber, enemyKillNumber, actorResourceName, background);

    public void SetNKilledData(string modeName, string title, int killed, int dead, int sideKick, int teamKillNumber, int enemyKillNumber,
        string actorResourceName, string background) =>
        SetGodData(modeName, title, killed, dead, sideKick, teamKillNumber, enemyKillNumber, actorResourceName, background);

    public void SetNewHeroData(string motto, string heroFullName, int myTotalHeroesNumber, string actorResourceName, string background)
    {
        bool counts = myTotalHeroesNumber != 0;
        Write(SharePanelType.GotNewHero, ("Motto", motto), ("FullName", heroFullName), ("SkinNumber", myTotalHeroesNumber),
            ("SkinNumber", counts), ("Detail", counts));
        SetArtBG(actorResourceName, background);
    }

    public void SetNewSkinData(string skinFullName, int myTotalSkinsNumber, string actorResourceName, string background)
    {
        bool counts = myTotalSkinsNumber != 0;
        Write(SharePanelType.GotNewSkin, ("SkinFullName", skinFullName), ("TotalSkinNumber", myTotalSkinsNumber),
            ("TotalSkinNumber", counts), ("Detail", counts));
        SetArtBG(actorResourceName, background);
    }

    public void SetAchievementData(Sprite? achievementImage, string background, string achievementTitle, string infomation)
    {
        Write(SharePanelType.UnlockAchievement, ("AchievementImage", achievementImage), ("Title", achievementTitle), ("Detail", infomation));
        if (GetPanel(SharePanelType.UnlockAchievement)?.panel.Placement.Find("AchievementImage")?.Object.Get<Image>() is { } image)
            image.Colour = Colour.White.WithAlpha(achievementImage is null ? 0 : 1);
        SetArtBG(null, Load(background));
    }

    // Methods that fill a card with the result of the match that has just ended.

    public void SetSurvival()
    {
        int place = SettlementSystem.Instance.BattleIOFocusPlayerRank, time = Me?.MaxAliveTime ?? 0;
        SetChickenData(place, Battle?.MaxPlayerCount ?? 0, SettlementSystem.NameOf((int)LevelMode.Survival), GetEatChickenSlogan(place),
            time / 60, time % 60, GetTeamPlayerInfoList());
    }

    public void SetTeamWork() => _SetTeamWork(SettlementSystem.NameOf((int)LevelMode.Team), 5);
    public void SetThreeBattle() => _SetTeamWork(SettlementSystem.NameOf((int)LevelMode.OverThrowBattle), 3);

    public void _SetTeamWork(string modelName, int teamCount)
    {
        List<DravBattlePlayer> players = Battle?.BattleMemInfoList ?? [];
        // A card counts only five players for the player's own side. Kills of any others on that side are added to those of the enemies.
        List<DravBattlePlayer> ours = [.. players.Where(IsOurs).Take(MostOfASide)];
        int theirKills = players.Except(ours).Take(MostOfASide).Sum(static player => player.KillCount);
        if (teamCount == 3) SetTeamWorkData(modelName, Say(eStringTypeEnum.Share, ThreeTeamsTitle), -1, theirKills, GetThreeBattlePlayerInfoList());
        else SetTeamWorkData(modelName, Say(eStringTypeEnum.Share, TeamTitle), ours.Sum(static player => player.KillCount),
            theirKills, GetTeamPlayerInfoList());
    }

    public string GetEatChickenSlogan(int rank) => Say(eStringTypeEnum.Share, rank is 1 or 2 ? rank : 5);

    static string Say(eStringTypeEnum kind, int text) => StringMgr.GetStrByID(kind, text);
    static Sprite? Load(string name) => name == "" ? null : Engine.Content.Store.Load<Sprite>(name);
    static bool IsOurs(DravBattlePlayer player) => player.Camp == Me?.Camp;

    static SharePlayerInfo GetSinglePlayerInfo(DravBattlePlayer player) =>
        new(player.DravPlayerBase.PlayerName, DravUIUtility.GetSpriteFromSheet("Images/StarAvatars/Lobby_head_" + player.DravPlayerBase.FacelookID),
            player.KillCount);

    static SharePlayerInfo[] GetTeamPlayerInfoList() => [.. (Battle?.BattleMemInfoList ?? []).Where(IsOurs).Select(GetSinglePlayerInfo)];

    /// <summary>Returns the player's team for a card: the player in the middle, between two team-mates in the order of their ids.</summary>
    static SharePlayerInfo[] GetThreeBattlePlayerInfoList()
    {
        List<DravBattlePlayer> others = [.. (Battle?.BattleMemInfoList ?? []).Where(static player => IsOurs(player) && !player.IsSelf)
            .OrderBy(static player => player.DravPlayerBase.PlayerID)];
        if (Me is { } me) others.Insert(Math.Min(1, others.Count), me);
        return [.. others.Select(GetSinglePlayerInfo)];
    }

    /// <param name="players">Number of players in the match; 0 if an old match does not tell it.</param>
    void WriteRank(SharePanelType type, int place, int players, string mode) =>
        Write(type, ("RankingAndMode/Ranking/RankingNumber", place), ("RankingAndMode/Ranking/AllNumber", players),
        ("RankingAndMode/Ranking/AllNumber", players > 0), ("RankingAndMode/Ranking/Slash", players > 0), ("RankingAndMode/Mode/ModeInfo", mode));

    void SetArtBG(string actorResourceName, string background) => SetArtBG(Load(actorResourceName), Load(background));

    void SetArtBG(Sprite? actorPic, Sprite? background)
    {
        if (GetPanel(SharePanelType.ArtBG)?.panel is not { } art) return;
        foreach (var (path, picture) in new[] { ("Pic", actorPic), ("BG", background) })
        {
            if (art.Placement.Find(path)?.Object.Get<Image>() is not { } image) continue;
            if (picture is not null) image.Override = picture;
            float alpha = picture is null ? 0 : 1;
            if (image.Colour.A != alpha) image.Colour = Colour.White.WithAlpha(alpha);
        }
    }
}
