using System;
using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

// Reports a match to the server and takes its rewards.
public sealed partial class SettlementSystem
{
    /// <summary>Seconds to wait for a reply of the server before the player returns to the lobby.</summary>
    const float LongestWait = 15;

    /// <summary>Real time, in seconds, until which to wait for a reply of the server; 0 when none is expected.</summary>
    double replyDue;

    /// <summary>Sends the last request to the server, such as the report of a match's result; null before the first one.</summary>
    Action? request;

    /// <summary>True while a request to the server has no reply yet.</summary>
    public bool AwaitsReply => replyDue > 0;

    /// <summary>Reports the current figures to the server during a match. After a player has left, the server compares the reports of all clients.</summary>
    public void SendCrowdVerifyStats(BattleEngine? engine, long id)
    {
        if (engine is null)
        {
            MDebug.LogError("battle instance not exist.");
            return;
        }
        var report = new halfway_verify_result_tos
        {
            frame_number = engine.Ticks,
            index = engine.Info.PlayerList.FirstOrDefault(player => player?.PlayerID == id)?.PlayerIndex ?? -1,
            verify_key = engine.GetVerifyKey(),
        };
        report.players.AddRange(GetPlayerResults());
        NetManager.UdpSend(OpCode.REQ_HALFWAY_VERIFY_RESULT_TOS, ProtoUtil.SerializeProto(report), true);
    }

    public void SendServerTMSettleInfo(pb_character_log characterLog, report_battle_info_tos battleLog)
    {
        var result = new tb_battle_result_tos { character_log = characterLog, battle_log = battleLog, resources = BattleResultMapScore };
        result.camp_rank.AddRange(CampRankList);
        result.players.AddRange(GetPlayerResults());
        Send(OpCode.REQ_TB_BATTLE_RESULT_TOS, result);
    }

    public void SendServerIOSettleInfo(pb_character_log characterLog, report_battle_info_tos battleLog)
    {
        var result = new dm_battle_result_tos { character_log = characterLog, battle_log = battleLog, is_finish = IsFinished };
        result.players.AddRange(GetPlayerResults());
        Send(OpCode.REQ_DM_BATTLE_RESULT_TOS, result);
    }

    public void SendServerOBSettleInfo(pb_character_log characterLog, report_battle_info_tos battleLog)
    {
        var result = new ob_battle_result_tos { character_log = characterLog, battle_log = battleLog };
        result.camp_rank.AddRange(CampRankList);
        result.players.AddRange(GetPlayerResults());
        Send(OpCode.REQ_OB_BATTLE_RESULT_TOS, result);
    }

    public void SendServerSLSettleInfo(pb_character_log characterLog, report_battle_info_tos battleLog)
    {
        var result = new sl_battle_result_tos
        { character_log = characterLog, battle_log = battleLog, is_finish = IsFinished, rankpos = BattleIOFocusPlayerRank };
        result.players.AddRange(GetPlayerResults());
        Send(OpCode.REQ_SL_BATTLE_RESULT_TOS, result);
    }

    // Overloads for callers that have not decoded the message.
    public void OnTMBattleResult(MsgObject msg) => OnTMBattleResult(ProtoUtil.DeserializeProto<tb_battle_result_toc>(msg));
    public void OnIOBattleResult(MsgObject msg) => OnIOBattleResult(ProtoUtil.DeserializeProto<dm_battle_result_toc>(msg));
    public void OnOBBattleResult(MsgObject msg) => OnOBBattleResult(ProtoUtil.DeserializeProto<ob_battle_result_toc>(msg));
    public void OnSLBattleResult(MsgObject msg) => OnSLBattleResult(ProtoUtil.DeserializeProto<sl_battle_result_toc>(msg));

    internal void OnTMBattleResult(tb_battle_result_toc reply)
    {
        if (reply.best_express is { } best)
        {
            List<int>[] medals = [best.mvp, best.damage, best.injury, best.kill, best.assist, best.map, best.cure, best.legendary];
            for (int medal = 0; medal < medals.Length; medal++)
                foreach (int player in medals[medal])
                    if (DravNetworkManager.Instance.GetBattlePlayer(player) is { } winner) winner.ExpressMedal[medal] = true;
        }
        UpdateBattleInfomation(reply.add_exp, reply.add_gold, reply.characters);
    }

    internal void OnIOBattleResult(dm_battle_result_toc reply)
    {
        UpdateBattleInfomation(reply.add_exp, reply.add_gold, reply.characters);
    }

    internal void OnOBBattleResult(ob_battle_result_toc reply)
    {
        UpdateBattleInfomation(reply.add_exp, reply.add_gold, reply.characters);
    }

    internal void OnSLBattleResult(sl_battle_result_toc reply)
    {
        UpdateBattleInfomation(reply.add_exp, reply.add_gold, reply.characters);
    }

    /// <summary>Stores the rewards that the server has granted for the match, and starts to show the result. Does nothing unless a reply is expected.</summary>
    public void UpdateBattleInfomation(int exp, int gold, List<pb_character_result> characters)
    {
        if (replyDue <= 0) return;
        if (DravNetworkManager.Instance.BattleInfomation is not null)
        {
            (BattleResultAddExp, BattleResultAddGold) = (exp, gold);
            PlayerGeniusValue += characters.Sum(static hero => hero.add_value);
        }
        Begin();
    }

    /// <summary>True when the player has played the match to its end, or until their hero was out of it.</summary>
    static bool IsFinished => BattleEngine.Current is { } match && match.IsDecidedFor(match.Info.MyPlayerIndex);

    void Report(BattleEngine engine)
    {
        pb_character_log log = GetCharacterLog(engine);
        var end = new report_battle_info_tos { frame_number = engine.Ticks, verify_key = engine.GetVerifyKey() };
        switch (engine.Mode)
        {
            case LevelMode.Team or LevelMode.Rank: SendServerTMSettleInfo(log, end); break;
            case LevelMode.IO: SendServerIOSettleInfo(log, end); break;
            case LevelMode.OverThrowBattle: SendServerOBSettleInfo(log, end); break;
            case LevelMode.Survival: SendServerSLSettleInfo(log, end); break;
            default:
                MDebug.LogError("[settle] invalid battle mode: " + engine.Mode);
                ReturnToIntro(false);
                break;
        }
    }

    void Send<T>(OpCode code, T message)
    {
        byte[] body = ProtoUtil.SerializeProto(message);
        request = () => NetManager.TcpSend(code, body);
        replyDue = Clock.RealSeconds + LongestWait;
        AskAgain();
    }

    /// <summary>Repeats a request without a reply. Called after a reconnection, since either of them may have been lost with the connection.</summary>
    internal void AskAgain()
    {
        if (AwaitsReply) request?.Invoke();
    }

    /// <summary>Asks the server to release the player from the battle.</summary>
    /// <param name="again">Whether to start the next match at once.</param>
    internal void AskToLeave(bool again = false) => Send(OpCode.REQ_LEAVE_BATTLE_TOS, new leave_battle_tos { again = again });

    /// <summary>
    /// Waits for the server to reward a lesson that was reported as finished during the match. A player who has not signed in returns to the lobby at once.
    /// </summary>
    void AwaitReward(int lesson)
    {
        if (DravNetworkManager.Instance.MainSocketPlayer is null)
        {
            DravUIManager.Instance.SwitchToIntroScene();
            return;
        }
        request = lesson > GuideModule.Heroes ? () => TaskModule.Instance.SendCharacterTeachingTask(lesson - GuideModule.Heroes)
            : () => TaskModule.Instance.SendModeTeachingTask(lesson);
        replyDue = Clock.RealSeconds + LongestWait;
    }

    void AwaitReply()
    {
        if (replyDue <= 0 || Clock.RealSeconds < replyDue) return;
        replyDue = 0;
        MDebug.LogError("No reply from the server after the match");
        ReturnToIntro(false);
    }
}
