using System.Collections.Generic;

namespace DravGame;

// Shows all players notices about kills. Table rows say for which numbers of kills there is a notice.
public sealed partial class GameLogicKill
{
    const int KilledByNobody = 301;

    /// <summary>Number of notice types for kills. Higher types belong to <see cref="GameLogicInBattleAchieve"/>.</summary>
    const int NumKinds = (int)InBattleAchieveType.ShutdownKill + 1;

    /// <summary>Table rows of the notices about kills by type, in the order of the table.</summary>
    readonly List<TableBattleInfomation>[] configs = ZolvUtils.FillArray<List<TableBattleInfomation>>(NumKinds);

    public TableBattleInfomation? GetAchievementItem(InBattleAchieveType type, int count) =>
        configs[(int)type].Find(row => row.Args is [int from, int to, ..] && from <= count && count < to);

    void LoadNotices()
    {
        if (TableBattleInfomationScriptable.Get() is not { } table) return;
        foreach (TableBattleInfomation row in table.GetAllData().Values)
        {
            if ((uint)row.InfoType < NumKinds) configs[row.InfoType].Add(row);
        }
    }

    /// <param name="streakEnded">Number of the victim's kills since its previous death.</param>
    void SendKillNotices(Character killer, Character victim, int streakEnded)
    {
        for (var kind = InBattleAchieveType.KillBySamePlayerMultiTimes; (int)kind < NumKinds; kind++)
        {
            int count = killer == victim ? 0 : CountFor(kind, killer.PlayerIndex, victim.PlayerIndex, streakEnded);
            if (GetAchievementItem(kind, count) is not { } row) continue;
            Character sender = kind == InBattleAchieveType.KillBySamePlayerMultiTimes ? victim : killer;
            Notify(row.ID, sender.PlayerIndex, killer, victim);
        }
    }

    int CountFor(InBattleAchieveType kind, int killer, int victim, int streakEnded) => kind switch
    {
        InBattleAchieveType.KillBySamePlayerMultiTimes => revengeMatrix[victim][killer].Count,
        InBattleAchieveType.Revenge => revengeTargets[killer] == victim ? revengeMatrix[killer][victim].Count : 0,
        InBattleAchieveType.ContinusKill => killRecrods[killer].CountinusCount,
        InBattleAchieveType.TotalKill => killRecrods[killer].Count,
        InBattleAchieveType.FirstKill => m_TotalKillCount,
        _ => streakEnded,
    };

    static void Notify(int notice, int sender, Character? killer, Character victim) =>
        NoticeManager.Instance.CallSafely(static (notices, kill) =>
            notices.AddNotice(kill.notice, kill.sender, NoticeType.KillEvent, kill.killer, kill.victim), (notice, sender, killer, victim));
}
