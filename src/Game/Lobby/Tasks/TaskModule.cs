using System.Collections.Generic;
using DravGame.Framework;
using DravNet;
using Kessbar;

namespace DravGame;

/// <summary>Keeps copies of the player's tasks. The server hands them out and counts the progress; scripts show them and ask for the rewards.</summary>
public sealed class TaskModule : Singleton<TaskModule>
{
    public const int BINDZENDRASDKTASK = 9015, AUTHORITYTASK = 6001, BINDTASK = 6002, CHARACTERTEACHINGTASK = 6004;

    const string PlatformThatBinds = "zendra";

    readonly List<TaskItem> sheetTypeList = [];

    public List<TaskItem> m_TaskList = [];

    /// <summary>True when the server has sent the tasks. Before that, an empty list means nothing.</summary>
    public bool IsKnown { get; private set; }

    /// <summary>Number of daily tasks that the player may still exchange for others today.</summary>
    public int m_RefreshCount;

    // Handlers of undecoded server messages. Each decodes its message and calls the overload that processes it.
    public void ReceiveGetTaskList(MsgObject msg) => ReceiveGetTaskList(ProtoUtil.DeserializeProto<get_task_list_toc>(msg));
    public void ReceiveRefreshTask(MsgObject msg) => ReceiveRefreshTask(ProtoUtil.DeserializeProto<refresh_random_task_toc>(msg));
    public void ReceiveSyncTask(MsgObject msg) => ReceiveSyncTask(ProtoUtil.DeserializeProto<sync_task_toc>(msg));
    public void ReceiveFinishTask(MsgObject msg) => ReceiveFinishTask(ProtoUtil.DeserializeProto<finish_task_toc>(msg));

    /// <summary>Forgets the tasks of a player who logs out.</summary>
    public void Clear()
    {
        m_TaskList.Clear();
        IsKnown = false;
    }

    internal void ReceiveGetTaskList(get_task_list_toc reply)
    {
        Rebuild(reply.task_list);
        IsKnown = true;
        m_RefreshCount = reply.refresh_count;
        MessageManager.ExecuteMessageLua(MessageLocal.TASK_UPDATE);
    }

    internal void ReceiveRefreshTask(refresh_random_task_toc reply)
    {
        Rebuild(reply.task_list);
        m_RefreshCount--;
        MessageManager.ExecuteMessageLua(MessageLocal.TASK_UPDATE);
    }

    internal void ReceiveSyncTask(sync_task_toc reply)
    {
        foreach (pb_task news in reply.task_list)
        {
            if (m_TaskList.Find(task => task.m_baseID == news.id) is { } known) (known.m_progress, known.m_totalProgress) = (news.cur_count, news.total_count);
        }
        MessageManager.ExecuteMessageLua(MessageLocal.TASK_UPDATE);
    }

    internal void ReceiveFinishTask(finish_task_toc reply)
    {
        int id = reply.task_id;
        if (m_TaskList.Find(task => task.m_baseID == id) is not { } finished) return;
        m_TaskList.Remove(finished);
        MessageManager.ExecuteMessageLua(MessageLocal.TASK_FINISH);
    }

    /// <summary>Returns the tasks of one page, in a list that the next call fills anew.</summary>
    public List<TaskItem> GetTaskBySheetType(int type)
    {
        sheetTypeList.Clear();
        sheetTypeList.AddRange(m_TaskList.FindAll(task => task.m_sheetType == type));
        return sheetTypeList;
    }

    /// <summary>Returns the number of tasks whose reward can be taken.</summary>
    public int ReturnAchieveTask() => m_TaskList.FindAll(IsDone).Count;

    public int ReturnTeachingAchieveTask() =>
        m_TaskList.FindAll(static task => IsDone(task) && TableQuestScriptable.Get()?.GetData(task.m_baseID)?.Event == CHARACTERTEACHINGTASK).Count;

    // Methods that tell the server about the progress of tasks that only the client can see, such as a finished lesson.
    public void SendTrueNameTask() => SendAuthorityTask(AUTHORITYTASK, []);
    public void SendBindTask() => SendAuthorityTask(BINDTASK, []);
    public void SendCharacterTeachingTask(int id) => SendAuthorityTask(CHARACTERTEACHINGTASK, [id]);
    public void SendModeTeachingTask(int mode) => Util.CallMethod("ProtoConst", "SendFinishTeaching", [mode]);

    static bool IsDone(TaskItem task) => task.m_progress >= task.m_totalProgress;

    static void SendAuthorityTask(int taskId, int[] args)
    {
        var report = new client_authority_tos { type = taskId };
        report.args.AddRange(args);
        NetManager.TcpSend(OpCode.REQ_CLIENT_AUTHORITY_TOS, ProtoUtil.SerializeProto(report));
    }

    void Rebuild(List<pb_task> tasks)
    {
        m_TaskList.Clear();
        foreach (pb_task task in tasks)
        {
            if (task.id == BINDZENDRASDKTASK && SDK.Instance.GetPlatformId() != PlatformThatBinds) continue;
            m_TaskList.Add(new TaskItem(task.id) { m_progress = task.cur_count, m_totalProgress = task.total_count, m_type = task.type });
        }
    }
}
