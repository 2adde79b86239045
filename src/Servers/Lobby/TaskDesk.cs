using System;
using System.Collections.Generic;
using System.Linq;
using System.Security.Cryptography;
using DravNet;

namespace DravGame;

/// <summary>Gives players three tasks a day, and one-time tasks that each player can do. Each is rewarded once.</summary>
sealed class TaskDesk : Desk
{
    const int Daily = 1, TasksPerDay = 3, ExchangesPerDay = 2;

    readonly RewardDesk rewards;

    public TaskDesk(LocalLobby lobby, RewardDesk rewards, LessonDesk lessons) : base(lobby)
    {
        this.rewards = rewards;
        On<get_task_list_tos>(OpCode.REQ_GET_TASK_LIST_TOS, (player, _) => SendList(player));
        On<finish_task_tos>(OpCode.REQ_FINISH_TASK_TOS, (player, wish) => Pay(player, wish.task_id));
        On<refresh_random_task_tos>(OpCode.REQ_REFRESH_RANDOM_TASK_TOS, (player, wish) => Exchange(player, wish.task_id));
        On<client_authority_tos>(OpCode.REQ_CLIENT_AUTHORITY_TOS, (player, report) =>
        {
            if (report.type is not ((int)Feat.Verified or (int)Feat.Bound or (int)Feat.HeroLearned)) return;
            int what = report.args.FirstOrDefault();
            bool isHero = report.type == (int)Feat.HeroLearned;
            if (isHero && !lessons.Finish(player, GuideModule.Heroes + what)) return;
            if (!player.Record.Reports.TryGetValue(report.type, out List<int>? done)) player.Record.Reports[report.type] = done = [];
            if (isHero ? !done.Contains(what) : done.Count == 0) done.Add(what);
            lobby.Save();
            player.Send(OpCode.REP_CLIENT_AUTHORITY_TOC, new client_authority_toc { type = report.type });
            Sync(player);
        });
        lobby.MatchOver += static (player, _) => Sync(player);
        lobby.DayBegan += SendList;
    }

    static IEnumerable<TableQuest> Rows => TableQuestScriptable.Get()?.GetAllData().Values ?? Enumerable.Empty<TableQuest>();

    static IEnumerable<pb_task> TasksOf(PlayerRecord record) => Rows
        .Where(row => row.Type == Daily ? record.DailyTasks.ContainsKey(row.ID) : !record.PaidTasks.Contains(row.ID))
        .Select(row => new pb_task { id = row.ID, type = row.Type, cur_count = DoneOf(record, row), total_count = row.Count });

    static int DoneOf(PlayerRecord record, TableQuest row) =>
        Math.Clamp(Feats.Count(record, (Feat)row.Event, row.V1) - record.DailyTasks.GetValueOrDefault(row.ID), 0, row.Count);

    /// <summary>Sends the player's progress. Has to be called after each change that tasks count.</summary>
    public static void Sync(LocalPlayer player)
    {
        var news = new sync_task_toc();
        news.task_list.AddRange(TasksOf(player.Record));
        player.Send(OpCode.REP_SYNC_TASK_TOC, news);
    }

    void SendList(LocalPlayer player)
    {
        Renew(player.Record);
        var reply = new get_task_list_toc { refresh_count = player.Record.TaskExchanges };
        reply.task_list.AddRange(TasksOf(player.Record));
        player.Send(OpCode.REP_GET_TASK_LIST_TOC, reply);
    }

    /// <summary>Draws the daily tasks of a new day. Finished ones of earlier days stay, too, until they are paid, unless the table has lost them.</summary>
    void Renew(PlayerRecord record)
    {
        if (record.TaskDay == Lobby.Today) return;
        (record.TaskDay, record.TaskExchanges) = (Lobby.Today, ExchangesPerDay);
        foreach (int id in record.DailyTasks.Keys)
            if (TableQuestScriptable.Get()?.GetData(id) is not { } row || DoneOf(record, row) < row.Count) record.DailyTasks.Remove(id);
        for (int drawn = 0; drawn < TasksPerDay && Draw(record); drawn++) { }
        Lobby.Save();
    }

    /// <summary>Gives the player a random daily task, chosen by weight. False when none is left.</summary>
    static bool Draw(PlayerRecord record)
    {
        TableQuest[] free = [.. Rows.Where(row => row.Type == Daily && row.Weight > 0 && !record.DailyTasks.ContainsKey(row.ID))];
        if (free.Length == 0) return false;
        int at = RandomNumberGenerator.GetInt32(free.Sum(static row => row.Weight));
        TableQuest drawn = free.First(row => (at -= row.Weight) < 0);
        record.DailyTasks[drawn.ID] = Feats.Count(record, (Feat)drawn.Event, drawn.V1);
        return true;
    }

    void Pay(LocalPlayer player, int id)
    {
        PlayerRecord record = player.Record;
        if (TasksOf(record).FirstOrDefault(task => task.id == id) is not { } task || task.cur_count < task.total_count)
        {
            player.Refuse(Refusal.NothingToTake);
            return;
        }
        if (!record.DailyTasks.Remove(id)) record.PaidTasks.Add(id);
        rewards.Give(player, TableQuestScriptable.Get()!.GetData(id)!.Reward);
        player.Send(OpCode.REP_FINISH_TASK_TOC, new finish_task_toc { task_id = id });
    }

    void Exchange(LocalPlayer player, int id)
    {
        PlayerRecord record = player.Record;
        if (record.TaskExchanges == 0 || !record.DailyTasks.ContainsKey(id) || !Draw(record))
        {
            player.Refuse(Refusal.NoExchange);
            return;
        }
        record.DailyTasks.Remove(id);
        record.TaskExchanges--;
        Lobby.Save();
        var reply = new refresh_random_task_toc();
        reply.task_list.AddRange(TasksOf(record));
        player.Send(OpCode.REP_REFRESH_RANDOM_TASK_TOC, reply);
    }
}
