using System;
using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>Keeps track of the lessons that players have finished. Each is rewarded once.</summary>
sealed class LessonDesk : Desk
{
    public const int Learned = 10000;

    const int BeginnersMap = 9, Opponents = 9;

    /// <summary>Shortest possible time for a lesson in seconds. Reports of shorter ones are ignored.</summary>
    const double ShortestLesson = 15;

    readonly RewardDesk rewards;

    /// <summary>
    /// Time at which each player's lesson began, in seconds since the start of the servers; infinite once it is over. Players who have reconnected to newly
    /// started servers have no entry: their lesson may have begun before.
    /// </summary>
    readonly Dictionary<LocalPlayer, double> begun = [];

    double clock;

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
        On<get_newplayer_guild_list_tos>(OpCode.REQ_GET_NEWPLAYER_GUILD_LIST_TOS, static (player, _) =>
        {
            var hints = new get_newplayer_guild_list_toc();
            hints.newplayer_guild_list.AddRange(player.Record.Hints.Select(static hint => new pb_attr { key = hint.Key, value = hint.Value }));
            player.Send(OpCode.REP_GET_NEWPLAYER_GUILD_LIST_TOC, hints);
        });
        On<add_newplayer_guild_type_count_tos>(OpCode.REQ_ADD_NEWPLAYER_GUILD_TYPE_COUNT_TOS, (player, hint) =>
        {
            if (!Enum.IsDefined((BattleFirstTeach.FirstTeachType)hint.tutorial_type)) return;
            player.Record.Hints[hint.tutorial_type] = player.Record.Hints.GetValueOrDefault(hint.tutorial_type) + 1;
            lobby.Save();
        });
        // Clients play lessons without a server, and only report the beginning and the end.
        On<client_event_tos>(OpCode.REQ_CLIENT_EVENT_TOS, (player, news) =>
        {
            if (news.event_id == Lockstep.OfflineBattleEnded) player.IsPractising = false;
            if (news.event_id != Lockstep.OfflineBattleAsked || !IsFreed(player)) return;
            begun[player] = clock;
            player.IsPractising = true;
            player.Send(OpCode.REP_CLIENT_EVENT_TOC, new client_event_toc { event_id = news.event_id });
        });
        // The clients of new players start the first lesson right after the log-in, without asking the server.
        lobby.Entered += player => (begun[player], player.IsPractising) = (clock, false);
        On<stand_alone_tos>(OpCode.REQ_STAND_ALONE_TOS, static (player, _) =>
        {
            if (!IsFreed(player)) return;
            player.IsPractising = true;
            var match = new stand_alone_toc { map_id = BeginnersMap };
            int[] heroes = [.. LocalPlayer.Heroes];
            System.Random.Shared.Shuffle(heroes);
            match.robots.AddRange(heroes.Take(Opponents).Select(static hero => new pb_character_robot { character_id = hero, count = 1 }));
            player.Send(OpCode.REP_STAND_ALONE_TOC, match);
        });
    }

    public override void Update(double seconds) => clock += seconds;

    /// <summary>
    /// Ends the player's search for a match before a lesson. Refuses the lesson and returns false if their match has begun already, or if they are in a room.
    /// </summary>
    static bool IsFreed(LocalPlayer player)
    {
        if (player.Room is null && MatchMaker.Free(player)) return true;
        player.Refuse(Refusal.Busy);
        return false;
    }

    /// <summary>Marks a lesson as finished, and rewards it the first time. False when the player cannot have finished it yet.</summary>
    public bool Finish(LocalPlayer player, int lesson)
    {
        if (player.State == PlayerState.InMatch || clock - begun.GetValueOrDefault(player, double.NegativeInfinity) < ShortestLesson) return false;
        if (TableMapTeachingScriptable.Get()?.GetData(lesson) is not { } row) return false;
        begun[player] = double.PositiveInfinity;
        if (player.Record.Lessons.Contains(lesson)) return true;
        player.Record.Lessons.Add(lesson);
        rewards.Give(player, row.RewardID);
        player.Send(OpCode.REP_FINISH_NEWPLAYER_TEACHING_TOC, new finish_newplayer_teaching_toc { teach_id = lesson });
        return true;
    }
}
