/*
 * Compares the counts in a player's record with the rows of the achievement table, when a match
 * ends and when the client asks for its list. Newly reached rows go into the record with their
 * time, are rewarded and may raise the achievement level. Points are not stored but summed from
 * the table at each use. Another request sets which reached achievements are shown.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>Keeps track of players' achievements over all their matches. Each achievement, and each achievement level, is rewarded at once.</summary>
sealed class AchievementDesk : Desk
{
    const int MostShown = 3;

    readonly RewardDesk rewards;

    public AchievementDesk(LocalLobby lobby, RewardDesk rewards) : base(lobby)
    {
        this.rewards = rewards;
        On<get_achievement_list_tos>(OpCode.REQ_GET_ACHIEVEMENT_LIST_TOS, (player, _) =>
        {
            // Counts such as friends also change outside matches, so the list is brought up to
            // date before it is sent.
            Check(player);
            player.Send(OpCode.REP_GET_ACHIEVEMENT_LIST_TOC, ListOf(player.Record));
        });
        On<modify_show_achievement_ids_tos>(OpCode.REQ_MODIFY_SHOW_ACHIEVEMENT_IDS_TOS, (player, wish) =>
        {
            // If 9 is not reached, a wish for 7, 7, 9, 4 gives 7, 4.
            player.Record.ShownAchievements = [.. wish.show_achievement_ids.Where(player.Record.Achievements.ContainsKey).Distinct().Take(MostShown)];
            lobby.Save();
            var reply = new modify_show_achievement_ids_toc();
            reply.show_achievement_ids.AddRange(player.Record.ShownAchievements);
            player.Send(OpCode.REP_MODIFY_SHOW_ACHIEVEMENT_IDS_TOC, reply);
        });
        lobby.MatchOver += (player, _) => Check(player);
    }

    static IEnumerable<TableAchieve> Rows => TableAchieveScriptable.Get()?.GetAllData().Values ?? Enumerable.Empty<TableAchieve>();

    static int PointsOf(PlayerRecord record) => Rows.Where(row => record.Achievements.ContainsKey(row.ID)).Sum(static row => row.AchievePoint);

    static get_achievement_list_toc ListOf(PlayerRecord record)
    {
        var list = new get_achievement_list_toc { achievement_level = record.AchievementLevel, achievement_exp = PointsOf(record) };
        list.achievement_list.AddRange(Rows.Where(row => !record.Achievements.ContainsKey(row.ID)).Select(row => new pb_achievement
        { id = row.ID, type = row.Event, cur_count = Math.Min(row.Count, Feats.Count(record, (Feat)row.Event, row.V1)), total_count = row.Count }));
        list.accomplished_achievements.AddRange(record.Achievements.Select(static reached =>
            new pb_accomplished_achievement { id = reached.Key, accomplished_time = reached.Value }));
        // The look-up by id needs each shown achievement to be reached, which the filter on the
        // client's wish ensures.
        list.show_achievements.AddRange(record.ShownAchievements.Select(id =>
            new pb_accomplished_achievement { id = id, accomplished_time = record.Achievements[id] }));
        return list;
    }

    void Check(LocalPlayer player)
    {
        PlayerRecord record = player.Record;
        int before = record.Achievements.Count, now = (int)Lobby.Time.GetUtcNow().ToUnixTimeSeconds();
        foreach (TableAchieve row in Rows)
        {
            // The order matters: TryAdd runs only once the count is reached, and fails for a row
            // already recorded, so no row is rewarded twice.
            if (Feats.Count(record, (Feat)row.Event, row.V1) < row.Count || !record.Achievements.TryAdd(row.ID, now)) continue;
            rewards.Give(player, row.Reward);
            player.Send(OpCode.REP_NOTIFY_ACCOMPLISH_ACHIEVEMENT_TOC,
                new notify_accomplish_achievement_toc { achievement_id = row.ID, accomplished_time = now });
        }
        // Points grow only with new achievements, so otherwise the level needs no look.
        if (record.Achievements.Count == before) return;
        int points = PointsOf(record);
        // One check can raise several levels: with 50 points and levels needing 20, 40 and 60,
        // level 0 becomes 2. It also ends when the table has no next level.
        while (TableAchieveLevelScriptable.Get()?.GetData(record.AchievementLevel + 1) is { } next && points >= next.NeedPoint)
        {
            record.AchievementLevel++;
            rewards.Give(player, next.Reward);
        }
        Lobby.Save();
        player.Send(OpCode.REP_UPDATE_ACHIEVEMENT_LEVEL_EXP_TOC, new update_achievement_level_exp_toc { level = record.AchievementLevel, exp = points });
    }
}
