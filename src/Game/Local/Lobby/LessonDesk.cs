using System.Collections.Generic;
using DravNet;

namespace DravGame;

public sealed partial class PlayerRecord
{
    /// <summary>Modes, and heroes above 10000.</summary>
    public List<int> Lessons { get; set; } = [];
}

/// <summary>Which lessons players have finished. Each is paid once.</summary>
sealed class LessonDesk : Desk
{
    public LessonDesk(LocalLobby lobby) : base(lobby)
    {
        On<get_newplayer_teaching_record_tos>(OpCode.REQ_GET_NEWPLAYER_TEACHING_RECORD_TOS, static (player, _) =>
        {
            var finished = new get_newplayer_teaching_record_toc();
            finished.records.AddRange(player.Record.Lessons);
            player.Send(OpCode.REP_GET_NEWPLAYER_TEACHING_RECORD_TOC, finished);
        });
        On<finish_newplayer_teaching_tos>(OpCode.REQ_FINISH_NEWPLAYER_TEACHING_TOS, (player, wish) =>
        {
            if (player.Record.Lessons.Contains(wish.teach_id) || TableMapTeachingScriptable.Get()?.GetData(wish.teach_id) is null) return;
            player.Record.Lessons.Add(wish.teach_id);
            player.Record.Gold += GuideModule.RewardOf(wish.teach_id);
            Lobby.Save();
            player.Send(OpCode.REP_FINISH_NEWPLAYER_TEACHING_TOC, new finish_newplayer_teaching_toc { teach_id = wish.teach_id });
        });
    }
}
