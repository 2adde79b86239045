using System;
using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

// Takes the result of the match from the report of each player's client, and pays the player.
sealed partial class LocalMatch
{
    /// <summary>The last report of a match that is over for all its players; null when no client has seen the match to its end.</summary>
    MatchReport? decided;

    bool IsLongEnough => Battle!.CurrentFrame * FrameInterval >= 1000 * maker.ShortestMatch / (Mode == LevelMode.Survival ? 2 : 1);

    /// <summary>
    /// Pays a player for the match, and lets them search for another one. If a malformed report causes an error, the player still leaves the match, so that no
    /// match is paid twice.
    /// </summary>
    void Settle(Member member, MsgObject message)
    {
        MatchReport report = ReportOf(member, message);
        member.HasFinished = true;
        try
        {
            if (IsLongEnough)
            {
                if (report.Mode == Mode && report.IsOverForAll) decided = report;
                maker.Lobby.End(member.Player, report);
            }
            audience.Remember(member.Player, report);
        }
        finally
        {
            member.Player.LastResult = report;
            Answer(member.Player, report);
            Leave(member.Player);
        }
    }

    /// <summary>
    /// Settles the match also for players who have closed the game and not come back, with the result that others have reported. A ranked match that all have
    /// closed is lost for each of them, so that this does not save their rank.
    /// </summary>
    void SettleForAbsent()
    {
        bool isGivenUp = Mode == LevelMode.Rank && deserted > DesertedTime && !members.Exists(static member => member.HasFinished);
        if (decided is null && !isGivenUp) return;
        MatchReport? told = decided;
        // Should this fail, the match is ended once more.
        (decided, deserted) = (null, 0);
        List<pb_battle_player_result> players = told?.Players ?? [.. setup.player_list.Select(static player => new pb_battle_player_result
        { index = player.index, player_id = player.id, name = player.name, camp = player.camp, character_id = player.character_id })];
        foreach (Member member in members.Where(static member => !member.HasLeft))
        {
            List<int> camps = told is null ? [.. Enumerable.Range(1, map.CampCount).OrderBy(camp => camp == member.Camp)] : [.. told.Camps];
            var report = new MatchReport(member.Player, this, map, players)
            {
                Mode = Mode, Place = camps.Count > 0 ? camps.IndexOf(member.Camp) + 1 : MatchReport.PlaceOf(member.Player, players), Camps = camps,
                Score = told?.ScoreSeenBy(member.Camp) ?? "", Frames = told?.Frames ?? Battle!.CurrentFrame,
            };
            member.Player.LastResult = report;
            maker.Lobby.End(member.Player, report);
        }
    }

    public static bool IsResult(OpCode request) => request is OpCode.REQ_TB_BATTLE_RESULT_TOS or OpCode.REQ_DM_BATTLE_RESULT_TOS
        or OpCode.REQ_OB_BATTLE_RESULT_TOS or OpCode.REQ_SL_BATTLE_RESULT_TOS;

    /// <summary>Sends the player the reward for a match.</summary>
    public static void Answer(LocalPlayer player, MatchReport report)
    {
        int exp = report.Exp, gold = report.Gold;
        switch (report.Mode)
        {
            case LevelMode.IO: player.Send(OpCode.REP_DM_BATTLE_RESULT_TOC, new dm_battle_result_toc { add_exp = exp, add_gold = gold }); break;
            case LevelMode.OverThrowBattle: player.Send(OpCode.REP_OB_BATTLE_RESULT_TOC, new ob_battle_result_toc { add_exp = exp, add_gold = gold }); break;
            case LevelMode.Survival: player.Send(OpCode.REP_SL_BATTLE_RESULT_TOC, new sl_battle_result_toc { add_exp = exp, add_gold = gold }); break;
            default:
                player.Send(OpCode.REP_TB_BATTLE_RESULT_TOC, new tb_battle_result_toc { add_exp = exp, add_gold = gold, best_express = report.Best });
                break;
        }
    }

    int FramesOf(report_battle_info_tos? end) => Math.Clamp(end?.frame_number ?? 0, 0, Battle!.CurrentFrame);

    MatchReport ReportOf(Member member, MsgObject message)
    {
        LocalPlayer player = member.Player;
        switch (message.msgID)
        {
            case OpCode.REQ_DM_BATTLE_RESULT_TOS when ProtoUtil.DeserializeProto<dm_battle_result_tos>(message) is var told:
                return new MatchReport(player, this, map, told.players)
                { Mode = LevelMode.IO, Place = MatchReport.PlaceOf(player, told.players), IsFinished = told.is_finish, Frames = FramesOf(told.battle_log) };
            case OpCode.REQ_OB_BATTLE_RESULT_TOS when ProtoUtil.DeserializeProto<ob_battle_result_tos>(message) is var told:
                return new MatchReport(player, this, map, told.players)
                {
                    Mode = LevelMode.OverThrowBattle, Place = MatchReport.PlaceOf(player, told.camp_rank, told.players), Camps = told.camp_rank,
                    Score = MatchReport.KillsOf(member.Camp, map.CampCount, told.players), Frames = FramesOf(told.battle_log),
                };
            case OpCode.REQ_SL_BATTLE_RESULT_TOS when ProtoUtil.DeserializeProto<sl_battle_result_tos>(message) is var told:
                return new MatchReport(player, this, map, told.players)
                { Mode = LevelMode.Survival, Place = told.rankpos, IsFinished = told.is_finish, Frames = FramesOf(told.battle_log) };
            default:
                var team = ProtoUtil.DeserializeProto<tb_battle_result_tos>(message);
                return new MatchReport(player, this, map, team.players)
                {
                    Mode = Mode, Place = MatchReport.PlaceOf(player, team.camp_rank, team.players), Camps = team.camp_rank,
                    Score = team.resources ?? "", Frames = FramesOf(team.battle_log),
                };
        }
    }
}
