/*
 * Keeps one running count per milestone type and turns changes of a count into notices. OnInit
 * sorts the table rows by type and then subscribes to the battle events, whose handlers change
 * achieveValues. Adding and setting both go through UpdateAchievmentValue, which looks up a row
 * for the new count and hands it to Announce. Deaths of allies take a separate path that uses
 * neither counts nor flags.
 */
using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Counts the milestones that other rules report, and shows all players a notice when a count enters the range of that notice. A notice that still waits to be
/// shown is dropped when the count has left its range. Notices about kills come from <see cref="GameLogicKill"/>.
/// </summary>
public sealed class GameLogicInBattleAchieve : GameLogicBase
{
    const int NumKinds = 18, AllyIsDown = 201;

    readonly List<TableBattleInfomation>[] configs = ZolvUtils.FillArray<List<TableBattleInfomation>>(NumKinds);
    readonly int[] achieveValues = new int[NumKinds];

    /// <summary>Ids of the notices that players have already been shown.</summary>
    readonly HashSet<int> achieveFlags = [];

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        if (TableBattleInfomationScriptable.Get() is { } table)
        {
            foreach (TableBattleInfomation row in table.GetAllData().Values)
            {
                // Lists of types below TotalTreasures stay empty, so those types can be counted
                // here but find no row.
                if (row.InfoType is >= (int)InBattleAchieveType.TotalTreasures and < NumKinds && Enum.IsDefined((InBattleAchieveType)row.InfoType))
                    configs[row.InfoType].Add(row);
            }
        }
        BattleEvents.InBattleAchievementAdd.Register(OnAdd);
        BattleEvents.InBattleAchievementAdd_NotShow.Register(OnAdd_NotShow);
        BattleEvents.InBattleAchievementSet.Register(OnSet);
        BattleEvents.CharacterDying.Register(OnCharacterDying);
    }

    public TableBattleInfomation? GetAchievementItem(InBattleAchieveType type, int value) =>
        configs[(int)type].Find(row => IsInRange(row, value));

    /// <summary>
    /// The upper bound is exclusive: Args of 3 and 5 match counts 3 and 4, but not 5. A row with
    /// fewer than two Args matches nothing.
    /// </summary>
    static bool IsInRange(TableBattleInfomation row, int value) => row.Args is [int from, int to, ..] && from <= value && value < to;

    void OnAdd(InBattleAchieveType type, int amount, int sender, object?[]? args) =>
        UpdateAchievmentValue(type, achieveValues[(int)type] + amount, sender, args);

    /// <summary>
    /// Looks up no row, but the amount still counts towards the next OnAdd.
    /// </summary>
    void OnAdd_NotShow(InBattleAchieveType type, int amount, int sender) => achieveValues[(int)type] += amount;
    void OnSet(InBattleAchieveType type, int value, int sender, object?[]? args) => UpdateAchievmentValue(type, value, sender, args);

    void UpdateAchievmentValue(InBattleAchieveType type, int value, int sender, object?[]? args)
    {
        // Must be stored before Announce, whose isCurrent callback reads this array.
        achieveValues[(int)type] = value;
        if (GetAchievementItem(type, value) is { } row) Announce(row, type, sender, args);
    }

    void Announce(TableBattleInfomation row, InBattleAchieveType type, int sender, object?[]? args)
    {
        // False when an earlier update already announced this row; the notice then needs
        // RepeatTrigger to appear again.
        bool isFirst = achieveFlags.Add(row.ID);
        // isCurrent reads the count when it is called, not the count at this moment.
        NoticeManager.Instance.CallSafely(static (notices, news) =>
        {
            if (news.isFirst || NoticeManager.GetInfoCfg(news.row) is { RepeatTrigger: true })
                notices.AddNotice(news.row.ID, news.sender, news.isCurrent, news.args ?? []);
        }, (isFirst, row, sender, args, isCurrent: (Func<bool>)(() => IsInRange(row, achieveValues[(int)type]))));
    }

    void OnCharacterDying(Character fallen)
    {
        if (!fallen.IsMainChar && fallen.IsFocuesedCharCamp())
            NoticeManager.Instance.CallSafely(static (notices, ally) => notices.AddNotice(AllyIsDown, ally, NoticeType.Common), fallen.PlayerIndex);
    }
}
