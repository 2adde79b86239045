using System;
using System.Linq;
using DravNet;

namespace DravGame;

// How the match ended for each player. Their client only says that it has come to the end: what counts is what the referee finds out.
sealed partial class LocalMatch
{
    /// <summary>The referee hears of the first frames when clients have loaded, which keeps the processor busy, and then of so many at a time.</summary>
    const int FirstFrames = 200, FramesAtOnce = 75;

    /// <summary>Frames that the referee knows.</summary>
    int known;

    RefereeProcess? referee;

    /// <summary>The referee has seen the end of the match.</summary>
    bool knowsEnd;

    /// <summary>Null where the word of the clients counts.</summary>
    RefereeProcess? Referee => referee ??= maker.StartReferee is { } start ? new RefereeProcess(start, setup) : null;

    bool IsLongEnough => Battle!.CurrentFrame * FrameInterval >= 1000 * maker.ShortestMatch / (Mode == LevelMode.Survival ? 2 : 1);

    public void DismissReferee() => referee?.Dismiss();

    void Settle(Member member, MsgObject message)
    {
        if (member.Verdict is not null) return;
        MatchReport claim = ReportOf(member, message.msgID, message.msgBody[..message.getLen()]);
        if (!IsLongEnough || Referee is null) Finish(member, claim);
        else (member.Claim, member.Verdict) = (claim, Referee.Ask(TakeNews(), member.Player.Id, !claim.IsFinished));
    }

    /// <summary>Nobody comes back. Whoever has closed their window as the match ended has played it all the same.</summary>
    void SettleForAbsent()
    {
        foreach (Member member in members.Where(static member => !member.HasLeft).ToList())
        {
            if (IsLongEnough) member.Verdict ??= Referee?.Ask(TakeNews(), member.Player.Id, false);
            Leave(member.Player);
        }
    }

    /// <summary>Keeps the referee informed, and pays whoever it has decided about.</summary>
    void HearReferee()
    {
        if (Battle!.CurrentFrame >= Math.Max(FirstFrames, known + FramesAtOnce)) Referee?.Follow(TakeNews());
        foreach (Member member in members)
        {
            if (member.Verdict is not { IsCompleted: true, Result: var verdict }) continue;
            member.Verdict = null;
            try { Finish(member, member.Claim, verdict); }
            catch (Exception failure) { MDebug.LogError(failure); }
        }
    }

    byte[][] TakeNews()
    {
        byte[][] news = [.. Battle!.Records.Skip(known)];
        known += news.Length;
        return news;
    }

    /// <param name="verdict">Null where the referee has failed: then the client's word counts, so that nobody has played for nothing.</param>
    void Finish(Member member, MatchReport? claim, RefereeAnswer? verdict)
    {
        LocalPlayer player = member.Player;
        if (claim is null)
        {
            if (verdict?.Result is { } end && ReportOf(member, (OpCode)verdict.Code, end) is var own
                && own.Frames - member.SeenIn <= MissedTime * 1000 / FrameInterval) Finish(member, own, !verdict.IsUnfair);
        }
        else if (verdict is null) Finish(member, claim);
        else if (verdict.Result is not { } result)
        {
            MDebug.LogWarning($"The client of {player.Name} tells the end of a match that goes on");
            if (member.HasLeft) return;
            player.Send(OpCode.REP_LEAVE_BATTLE_TOC, new leave_battle_toc());
            Leave(player);
        }
        else
        {
            MatchReport report = ReportOf(member, (OpCode)verdict.Code, result);
            if ((claim.Place, claim.Own?.k) != (report.Place, report.Own?.k))
                MDebug.LogWarning($"The client of {player.Name} tells of place {claim.Place} with {claim.Own?.k} kills, "
                    + $"but it was place {report.Place} with {report.Own?.k}");
            knowsEnd |= report.IsFinished;
            if (verdict.IsUnfair) MDebug.LogWarning($"The client of {player.Name} has taken things from afar, which is not paid");
            Finish(member, report, !verdict.IsUnfair);
        }
    }

    /// <summary>
    /// The player is paid, is told so, and may look for another match. Whatever goes wrong with a strange report, they are out, and paid once.
    /// </summary>
    void Finish(Member member, MatchReport report, bool isFair = true)
    {
        member.HasFinished = true;
        try
        {
            if (isFair && IsLongEnough) maker.Lobby.End(member.Player, report);
            audience.Remember(member.Player, report);
        }
        finally
        {
            // Whoever did not wait for the result may be in another match.
            if (!member.HasLeft)
            {
                Answer(member.Player, report);
                Leave(member.Player);
            }
        }
    }

    static void Answer(LocalPlayer player, MatchReport report)
    {
        int exp = report.Exp, gold = report.Gold;
        switch (report.Mode)
        {
            case LevelMode.IO: player.Send(OpCode.REP_DM_BATTLE_RESULT_TOC, new dm_battle_result_toc { add_exp = exp, add_gold = gold }); break;
            case LevelMode.OverThrowBattle: player.Send(OpCode.REP_OB_BATTLE_RESULT_TOC, new ob_battle_result_toc { add_exp = exp, add_gold = gold }); break;
            case LevelMode.Survival: player.Send(OpCode.REP_SL_BATTLE_RESULT_TOC, new sl_battle_result_toc { add_exp = exp, add_gold = gold }); break;
            default:
                player.Send(OpCode.REP_TB_BATTLE_RESULT_TOC,
                    new tb_battle_result_toc { add_exp = exp, add_gold = gold, best_express = Medals.Of(report.Players) });
                break;
        }
    }

    int FramesOf(report_battle_info_tos? end) => Math.Clamp(end?.frame_number ?? 0, 0, Battle!.CurrentFrame);

    /// <summary>Reads a result as clients send it.</summary>
    MatchReport ReportOf(Member member, OpCode code, byte[] result)
    {
        LocalPlayer player = member.Player;
        switch (code)
        {
            case OpCode.REQ_DM_BATTLE_RESULT_TOS when ProtoUtil.DeserializeProto<dm_battle_result_tos>(result) is var told:
                return new MatchReport(player, this, map, told.players)
                { Mode = LevelMode.IO, Place = MatchReport.PlaceOf(player, told.players), IsFinished = told.is_finish, Frames = FramesOf(told.battle_log) };
            case OpCode.REQ_OB_BATTLE_RESULT_TOS when ProtoUtil.DeserializeProto<ob_battle_result_tos>(result) is var told:
                return new MatchReport(player, this, map, told.players)
                {
                    Mode = LevelMode.OverThrowBattle, Place = MatchReport.PlaceOf(player, told.camp_rank, told.players), Camps = told.camp_rank,
                    Score = MatchReport.KillsOf(member.Camp, map.CampCount, told.players), Frames = FramesOf(told.battle_log),
                };
            case OpCode.REQ_SL_BATTLE_RESULT_TOS when ProtoUtil.DeserializeProto<sl_battle_result_tos>(result) is var told:
                return new MatchReport(player, this, map, told.players)
                { Mode = LevelMode.Survival, Place = told.rankpos, IsFinished = told.is_finish, Frames = FramesOf(told.battle_log) };
            default:
                var team = ProtoUtil.DeserializeProto<tb_battle_result_tos>(result);
                return new MatchReport(player, this, map, team.players)
                {
                    Mode = LevelMode.Team, Place = MatchReport.PlaceOf(player, team.camp_rank, team.players), Camps = team.camp_rank,
                    Score = team.resources ?? "", Frames = FramesOf(team.battle_log),
                };
        }
    }
}
