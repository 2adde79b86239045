using System.Collections.Generic;

namespace DravGame;

/// <summary>A task that the player can do for a reward, as the quest table describes it.</summary>
public sealed class TaskItem
{
    const int MostRewards = 3, SubRewards = 100;

    public int m_baseID, m_type;
    public string? m_title, m_detail;
    public int m_progress, m_totalProgress;

    /// <summary>Kinds of the task's rewards with their amounts.</summary>
    public List<KeyValuePair<int, int>> m_rewardList = [];

    public int m_order = 1, m_missionGoto, m_sheetType;

    public TaskItem(int id)
    {
        m_baseID = id;
        if (TableQuestScriptable.Get()?.GetData(id) is not { } row)
        {
            MDebug.LogError("任务表读取错误。ID ： " + id);
            return;
        }
        (m_type, m_totalProgress, m_order, m_missionGoto, m_sheetType) = (row.Type, row.Count, row.Top, row.GoTo, row.SheetType);
        m_title = StringMgr.GetStrByID(eStringTypeEnum.Quest, row.DisplayName);
        m_detail = StringMgr.GetStrByID(eStringTypeEnum.Quest, row.Description);
        for (int i = 0; i < MostRewards; i++)
        {
            if (TableRewardScriptable.Get()?.GetData(row.Reward * SubRewards + i) is { } reward) m_rewardList.Add(new(reward.Event, reward.V1));
        }
    }
}
