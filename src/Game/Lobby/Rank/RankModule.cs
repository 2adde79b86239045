using System;
using System.Collections.Generic;
using DravGame.Framework;
using DravNet;
using Kessbar;

namespace DravGame;

/// <summary>
/// Keeps copies of the leaderboards. The server sends a range of places at a time, when the leaderboard page asks for it; all other places
/// stay empty.
/// </summary>
public sealed class RankModule : Singleton<RankModule>
{
    const string Panel = "RankPanel", Ctrl = "RankCtrl";

    /// <summary>Id of the leaderboard for survival without teams.</summary>
    const int Alone = 1004;

    /// <summary>Id of the leaderboard for survival in teams.</summary>
    const int InTeams = 1005;

    const int MostSurvivors = 100;

    /// <summary>Players on the leaderboard of the growth mode, from the first place.</summary>
    public List<RankIOPlayer> m_rankIOPlayerList = [];
    public List<RankLevelPlayer> m_rankLevelPlayerList = [];
    public List<RankTeamPlayer> m_rankTeamPlayerList = [];
    public List<RankOBPlayer> m_rankOBPlayerList = [];
    public List<RankQualifyPlayer> m_rankQualifyPlayerList = [];
    public List<RankHeroPlayer> m_rankHeroPlayerList = [];
    public List<RankSurvivalPlayer> m_rankSurvivalPlayerList = [], m_rankSurvivalTeamPlayerList = [];

    /// <summary>The player's own place on the leaderboard of the growth mode.</summary>
    public int RankSelf_IO;

    /// <summary>The player's own place on the leaderboard for survival that was received last.</summary>
    public int RankSelf_Survival;

    /// <summary>The player's own place on the leaderboard of team matches.</summary>
    public int RankSelf_Team;

    /// <summary>The player's own place on the leaderboard for a single hero.</summary>
    public int RankSelf_Hero;

    /// <summary>The player's own place on the leaderboard of player levels.</summary>
    public int RankSelf_Level;

    /// <summary>The player's own place on the leaderboard of matches with three camps.</summary>
    public int RankSelf_OB;

    /// <summary>Number of matches that the player has won in the growth mode.</summary>
    public int IO_WinCount;

    /// <summary>Percentage of matches that the player has won in the growth mode.</summary>
    public int IO_WinRate;

    /// <summary>Number of places on the leaderboard of the growth mode.</summary>
    public int RankIOMaxCount;

    /// <summary>Number of places on the leaderboard of player levels.</summary>
    public int RankLevelMaxCount;

    /// <summary>Number of places on the leaderboard of team matches.</summary>
    public int RankTeamMaxCount;

    /// <summary>Number of places on the leaderboard of matches with three camps.</summary>
    public int RankOBMaxCount;

    /// <summary>Number of places on the leaderboard for a single hero.</summary>
    public int RankHeroMaxCount;

    /// <summary>Number of places on the leaderboard for survival without teams.</summary>
    public int RankSurvivalMaxCount;

    /// <summary>Number of places on the leaderboard for survival in teams.</summary>
    public int RankSurvivalTeamMaxCount;

    /// <summary>Id of the survival leaderboard that was received last.</summary>
    public int RankSurivalID;

    /// <summary>Id of the hero whose leaderboard was received last.</summary>
    public int RankCharacterID;

    // Handlers of undecoded server messages. Each decodes its message and calls the overload that processes it.
    public void ReceiveIOPlayerList(MsgObject msg) => ReceiveIOPlayerList(ProtoUtil.DeserializeProto<rank_io_score_toc>(msg));
    public void ReceiveLevelPlayerList(MsgObject msg) => ReceiveLevelPlayerList(ProtoUtil.DeserializeProto<rank_level_toc>(msg));
    public void ReceiveTeamPlayerList(MsgObject msg) => ReceiveTeamPlayerList(ProtoUtil.DeserializeProto<rank_group_score_toc>(msg));
    public void ReceiveOBPlayerList(MsgObject msg) => ReceiveOBPlayerList(ProtoUtil.DeserializeProto<rank_ob_score_toc>(msg));
    public void ReceiveHeroPlayerList(MsgObject msg) => ReceiveHeroPlayerList(ProtoUtil.DeserializeProto<rank_character_toc>(msg));
    public void ReceiveSurvivalPlayerList(MsgObject msg) => ReceiveSurvivalPlayerList(ProtoUtil.DeserializeProto<rank_survival_toc>(msg));

    internal void ReceiveIOPlayerList(rank_io_score_toc reply)
    {
        (RankSelf_IO, RankIOMaxCount) = (reply.rank_pos, reply.max_rank);
        FillBoard(m_rankIOPlayerList, reply, static (place, player) =>
            (place.Score, place.WinCount, place.WinRate) = (player.score, player.win_count, Rate(player.win_count, player.total_count)));
        (IO_WinCount, IO_WinRate) = (reply.win_count, Rate(reply.win_count, reply.total_count));
    }

    internal void ReceiveLevelPlayerList(rank_level_toc reply)
    {
        (RankSelf_Level, RankLevelMaxCount) = (reply.rank_pos, reply.max_rank);
        FillBoard(m_rankLevelPlayerList, reply, static (place, player) => place.Exp = player.exp);
    }

    internal void ReceiveTeamPlayerList(rank_group_score_toc reply)
    {
        (RankSelf_Team, RankTeamMaxCount) = (reply.rank_pos, reply.max_rank);
        FillBoard(m_rankTeamPlayerList, reply, static (place, player) =>
            (place.Score, place.WinCount, place.WinRate) = (player.score, player.win_count, player.win_rate));
        Util.CallMethod(Ctrl, "RankLevelPanelRefresh", [0]);
    }

    internal void ReceiveOBPlayerList(rank_ob_score_toc reply)
    {
        (RankSelf_OB, RankOBMaxCount) = (reply.rank_pos, reply.max_rank);
        FillBoard(m_rankOBPlayerList, reply, static (place, player) =>
            (place.Score, place.WinCount, place.WinRate) = (player.score, player.win_count, player.win_rate));
    }

    /// <summary>Does nothing, since no page shows the leaderboard of medals.</summary>
    public void ReceiveQualifyPlayerList(MsgObject msg) { }

    internal void ReceiveHeroPlayerList(rank_character_toc reply)
    {
        bool isOther = reply.character_id != RankCharacterID;
        if (isOther) m_rankHeroPlayerList.Clear();
        (RankCharacterID, RankSelf_Hero, RankHeroMaxCount) = (reply.character_id, reply.rank_pos, reply.max_rank);
        FillBoard(m_rankHeroPlayerList, reply, static (place, player) =>
            (place.CharacterID, place.Score) = (player.character_id, player.score));
        if (isOther) Page?.ScrollRectTop();
    }

    internal void ReceiveSurvivalPlayerList(rank_survival_toc reply)
    {
        if (reply.end_rank > MostSurvivors) return;
        (RankSelf_Survival, RankSurivalID) = (reply.rank_pos, reply.rank_id);
        if (reply.rank_id is not (Alone or InTeams)) return;
        if (reply.rank_id == Alone) RankSurvivalMaxCount = reply.max_rank;
        else RankSurvivalTeamMaxCount = reply.max_rank;
        FillBoard(reply.rank_id == Alone ? m_rankSurvivalPlayerList : m_rankSurvivalTeamPlayerList, reply, static (place, player) =>
            (place.WinCount, place.TotalCount) = (player.win_count, player.total_count));
        if (reply.max_rank == 0) Util.CallMethod(Ctrl, "RankSurvivalPanelRefresh", [0]);
    }

    public void ClearHeroPlayerList()
    {
        m_rankHeroPlayerList.Clear();
        RankHeroMaxCount = 0;
    }

    public void Clear()
    {
        ClearHeroPlayerList();
        m_rankIOPlayerList.Clear();
        m_rankLevelPlayerList.Clear();
        m_rankTeamPlayerList.Clear();
        m_rankOBPlayerList.Clear();
        m_rankQualifyPlayerList.Clear();
        m_rankSurvivalPlayerList.Clear();
        m_rankSurvivalTeamPlayerList.Clear();
        RankIOMaxCount = RankLevelMaxCount = RankTeamMaxCount = RankOBMaxCount = RankSurvivalMaxCount = RankSurvivalTeamMaxCount = 0;
    }

    /// <summary>Forgets the places of a player who logs out. The leaderboards themselves are cleared when their page opens.</summary>
    internal void ClearOwnPlaces() => RankSelf_IO = RankSelf_Survival = RankSelf_Team = RankSelf_Hero = RankSelf_Level = RankSelf_OB = 0;

    static RankProtoConst? Page => DravUIManager.Instance.GetPanel(Panel)?.Below<RankProtoConst>();

    /// <summary>Returns the percentage of matches that were won.</summary>
    static int Rate(int won, int all) => won < 1 || all < 1 ? 0 : (int)((float)won / all * 100);

    /// <summary>Fills in the places that the server has sent. Places beyond the end of the board are ignored.</summary>
    static void FillBoard<TPlace, TLine>(List<TPlace> board, IRankPage<TLine> page, Action<TPlace, TLine> fill)
        where TPlace : RankPlayer, new() where TLine : IRankLine
    {
        while (board.Count < Math.Min(page.end_rank, page.max_rank)) board.Add(new TPlace());
        foreach (TLine line in page.players)
        {
            if ((uint)(line.rank_pos - 1) >= (uint)board.Count) continue;
            TPlace place = board[line.rank_pos - 1];
            (place.RankPos, place.PlayerID, place.Name, place.Facelook, place.Level) =
                (line.rank_pos, line.player_id, line.name, line.facelook, line.level);
            fill(place, line);
        }
        Page?.SetScrollCount(board.Count);
    }
}
