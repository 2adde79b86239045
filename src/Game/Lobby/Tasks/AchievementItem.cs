using DravNet;

namespace DravGame;

/// <summary>An achievement and the player's progress in it.</summary>
public sealed class AchievementItem
{
    public int m_achievementID;
    public string? m_title, m_content;
    public int m_progress, m_total, m_point, m_type;
    public string? m_icon;

    /// <summary>Time at which the player reached the achievement, as text. Only scripts set it.</summary>
    public string? m_achieve_time;

    /// <summary>Creates an achievement without progress, for an id that the server does not list.</summary>
    public AchievementItem(int id) => m_total = Describe(id)?.Count ?? 0;

    public AchievementItem(pb_achievement achievement)
    {
        Describe(achievement.id);
        (m_progress, m_total, m_type) = (achievement.cur_count, achievement.total_count, achievement.type);
    }

    public AchievementItem(pb_accomplished_achievement achievement) => m_progress = m_total = Describe(achievement.id)?.Count ?? 0;

    TableAchieve? Describe(int id)
    {
        m_achievementID = id;
        if (TableAchieveScriptable.Get()?.GetData(id) is not { } row) return null;
        (m_point, m_icon) = (row.AchievePoint, row.Icon);
        m_title = StringMgr.GetStrByID(eStringTypeEnum.Achieve, row.Name);
        m_content = StringMgr.GetStrByID(eStringTypeEnum.Achieve, row.Description);
        return row;
    }
}
