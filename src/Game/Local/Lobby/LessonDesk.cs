using System;
using System.Collections.Generic;
using DravNet;

namespace DravGame;

public sealed partial class PlayerRecord
{
    /// <summary>Modes, and heroes above 10000.</summary>
    public List<int> Lessons { get; set; } = [];

    /// <summary>Steps of the first lesson; from 10000 on it is over, and steps of the lobby's guide are counted.</summary>
    public int Stage { get; set; }
}

/// <summary>How far players have learned the game. Each lesson is paid once.</summary>
sealed class LessonDesk : Desk
{
    readonly RewardDesk rewards;

    public LessonDesk(LocalLobby lobby, RewardDesk rewards) : base(lobby)
    {
        this.rewards = rewards;
        On<get_newplayer_teaching_record_tos>(OpCode.REQ_GET_NEWPLAYER_TEACHING_RECORD_TOS, static (player, _) =>
        {
            var finished = new get_newplayer_teaching_record_toc();
            finished.records.AddRange(player.Record.Lessons);
            player.Send(OpCode.REP_GET_NEWPLAYER_TEACHING_RECORD_TOC, finished);
        });
        On<finish_newplayer_teaching_tos>(OpCode.REQ_FINISH_NEWPLAYER_TEACHING_TOS, (player, wish) => Finish(player, wish.teach_id));
        On<update_stage_tos>(OpCode.REQ_UPDATE_STAGE_TOS, (player, news) =>
        {
            player.Record.Stage = Math.Max(player.Record.Stage, news.stage);
            lobby.Save();
            player.Send(OpCode.REP_UPDATE_STAGE_TOC, new update_stage_toc { stage = player.Record.Stage });
        });
    }

    public void Finish(LocalPlayer player, int lesson)
    {
        if (player.Record.Lessons.Contains(lesson) || TableMapTeachingScriptable.Get()?.GetData(lesson) is not { } row) return;
        player.Record.Lessons.Add(lesson);
        rewards.Give(player, row.RewardID);
        player.Send(OpCode.REP_FINISH_NEWPLAYER_TEACHING_TOC, new finish_newplayer_teaching_toc { teach_id = lesson });
    }
}
