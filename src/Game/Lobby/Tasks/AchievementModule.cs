using System;
using System.Collections.Generic;
using DravGame.Framework;
using DravNet;
using Kessbar;

namespace DravGame;

/// <summary>Keeps the player's achievements, announces new ones one after another, and keeps the player's statistics with one hero.</summary>
public sealed class AchievementModule : Singleton<AchievementModule>
{
    const int Medals = 8;
    const string RewardPanel = "AchievementRewardPanel", RewardCtrl = "AchievementRewardCtrl";

    /// <summary>Ids of the achievements that could not be announced when they were reached, oldest first.</summary>
    readonly Queue<int> notAppearList = new();

    /// <summary>Achievements in progress, followed by those that are reached.</summary>
    public List<AchievementItem> m_achievementList = [];

    /// <summary>Ids of the achievements that the player shows to others.</summary>
    public List<int> m_achievementShowList = [];

    /// <summary>Statistics of the hero that was requested last; null before the first reply.</summary>
    public BattleLog? HeroStatisticsInfo;

    /// <summary>How often the player has won each medal with the hero whose statistics were requested last, from the first medal.</summary>
    public int[] ExpressMedal = new int[Medals];

    public int AchieveLv { get; private set; }
    public int AchievePoint { get; private set; }

    /// <summary>Sets the level and points of the player's achievements to those of a new player.</summary>
    public void Init() => (AchieveLv, AchievePoint) = (1, 1);

    /// <summary>Forgets the achievements of a player who logs out, also those that were not announced yet.</summary>
    internal void Clear()
    {
        Init();
        m_achievementList.Clear();
        m_achievementShowList = [];
        notAppearList.Clear();
    }

    // Handlers of undecoded server messages. Each decodes its message and calls the overload that processes it.
    public void ReceiveGetAchievementList(MsgObject msg) => ReceiveGetAchievementList(ProtoUtil.DeserializeProto<get_achievement_list_toc>(msg));
    public void UpdateAchievementInfo(MsgObject msg) => UpdateAchievementInfo(ProtoUtil.DeserializeProto<update_achievement_level_exp_toc>(msg));
    public void AccomplishAchievement(MsgObject msg) => AccomplishAchievement(ProtoUtil.DeserializeProto<notify_accomplish_achievement_toc>(msg));
    public void ShowAchievement(MsgObject msg) => ShowAchievement(ProtoUtil.DeserializeProto<modify_show_achievement_ids_toc>(msg));
    public void ReceiveCharacterStatistics(MsgObject msg) => ReceiveCharacterStatistics(ProtoUtil.DeserializeProto<get_character_statistics_toc>(msg));

    internal void ReceiveGetAchievementList(get_achievement_list_toc reply)
    {
        m_achievementList.Clear();
        m_achievementList.AddRange(reply.achievement_list.ConvertAll(static item => new AchievementItem(item)));
        m_achievementList.AddRange(reply.accomplished_achievements.ConvertAll(static item => new AchievementItem(item)));
        m_achievementShowList = reply.show_achievements.ConvertAll(static item => item.id);
        SetLevel(reply.achievement_level, reply.achievement_exp);
    }

    internal void UpdateAchievementInfo(update_achievement_level_exp_toc news)
    {
        SetLevel(news.level, news.exp);
    }

    /// <summary>Announces a reached achievement. During a match, or while another one is shown, it waits in the queue.</summary>
    internal void AccomplishAchievement(notify_accomplish_achievement_toc reply)
    {
        if (LockstepManager.Instance is null && !DravUIManager.Instance.IExistPanel(RewardPanel)) ShowReward(reply.achievement_id);
        else notAppearList.Enqueue(reply.achievement_id);
    }

    internal void ShowAchievement(modify_show_achievement_ids_toc reply)
    {
        m_achievementShowList = reply.show_achievement_ids;
        Util.CallMethod("AchievementCtrl", "OnCloseShowAchievement", []);
        MessageManager.ExecuteMessage(MessageLocal.ACHIEVEMENT_UPDATE);
    }

    internal void ReceiveCharacterStatistics(get_character_statistics_toc reply)
    {
        pb_character_statistics sum = reply.statistics;
        HeroStatisticsInfo = new BattleLog
        {
            totalCount = sum.count, winCount = sum.win, mvpCount = sum.mvp, k = sum.k, d = sum.d, a = sum.a, k_max = sum.max_kill, max_assist = sum.max_assist,
            max_damage = sum.max_damage, max_injury = sum.max_injury, max_cure = sum.max_cure, max_map = sum.max_map,
        };
        Array.Clear(ExpressMedal);
        foreach (pb_medal_statistics medal in sum.medal_list)
        {
            if (medal.medal is > 0 and <= Medals) ExpressMedal[medal.medal - 1] = medal.count;
        }
        MessageManager.ExecuteMessage(MessageLocal.ACHIEVEMENT_HERO_UPDATE);
    }

    public AchievementItem GetAchievementItem(int id) => m_achievementList.Find(item => item.m_achievementID == id) ?? new AchievementItem(id);

    public int GetAchievementItemCount() => m_achievementList.FindAll(static item => item.m_progress >= item.m_total).Count;

    public void SendShowAchievementItem(int first, int second, int third)
    {
        var wish = new modify_show_achievement_ids_tos();
        wish.show_achievement_ids.AddRange([first, second, third]);
        NetManager.TcpSend(OpCode.REQ_MODIFY_SHOW_ACHIEVEMENT_IDS_TOS, ProtoUtil.SerializeProto(wish));
    }

    /// <summary>Announces the next achievement of the queue, or closes the panel after the last.</summary>
    public void PopupAchievementReward()
    {
        if (!notAppearList.TryDequeue(out int id))
        {
            DravUIManager.Instance.ClosePanel(RewardPanel);
            return;
        }
        ShowReward(id);
    }

    static void ShowReward(int id)
    {
        if (!DravUIManager.Instance.IExistPanel(RewardPanel)) Util.CallMethod(RewardCtrl, "Awake", []);
        Util.CallMethod(RewardCtrl, "Refresh", [id]);
    }

    void SetLevel(int level, int points)
    {
        (AchieveLv, AchievePoint) = (level, points);
        MessageManager.ExecuteMessage(MessageLocal.ACHIEVEMENT_UPDATE);
    }
}
