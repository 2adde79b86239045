using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Keeps a count for each kind of milestone that other rules report, and tells all players when it enters the range of a
/// notice. The kinds that belong to kills are told by <see cref="GameLogicKill"/>.
/// </summary>
public sealed class GameLogicInBattleAchieve : GameLogicBase
{
    const int NumKinds = 18, AllyIsDown = 201;

    readonly List<TableBattleInfomation>[] configs = ZolvUtils.FillArray<List<TableBattleInfomation>>(NumKinds);
    readonly int[] achieveValues = new int[NumKinds];

    /// <summary>Notices that were given.</summary>
    readonly HashSet<int> achieveFlags = [];

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        if (TableBattleInfomationScriptable.Get() is { } table)
        {
            foreach (TableBattleInfomation row in table.GetAllData().Values)
            {
                if (row.InfoType is >= (int)InBattleAchieveType.TotalTreasures and < NumKinds && Enum.IsDefined((InBattleAchieveType)row.InfoType))
                    configs[row.InfoType].Add(row);
            }
        }
        BattleEngine.RegisterEvent(BattleEvent.InBattleAchievementAdd, OnAdd);
        BattleEngine.RegisterEvent(BattleEvent.InBattleAchievementAdd_NotShow, OnAdd_NotShow);
        BattleEngine.RegisterEvent(BattleEvent.InBattleAchievementSet, OnSet);
        BattleEngine.RegisterEvent(BattleEvent.CharacterDying, OnCharacterDying);
    }

    public TableBattleInfomation? GetAchievementItem(InBattleAchieveType type, int value) =>
        configs[(int)type].Find(row => row.Args is [int from, int to, ..] && from <= value && value < to);

    void OnAdd(Message message) => UpdateAchievmentValue(Kind(message), achieveValues[(int)Kind(message)] + message.GetParam<int>(1), message);
    void OnAdd_NotShow(Message message) => achieveValues[(int)Kind(message)] += message.GetParam<int>(1);
    void OnSet(Message message) => UpdateAchievmentValue(Kind(message), message.GetParam<int>(1), message);

    static InBattleAchieveType Kind(Message message) => message.GetParam<InBattleAchieveType>(0);

    void UpdateAchievmentValue(InBattleAchieveType type, int value, Message message)
    {
        achieveValues[(int)type] = value;
        if (GetAchievementItem(type, value) is not { } row) return;
        if (!achieveFlags.Add(row.ID) && NoticeManager.GetInfoCfg(row) is not { RepeatTrigger: true }) return;
        NoticeManager.GetInst()?.AddNotice(row.ID, message.GetParam<int>(2), NoticeType.Common, message.GetParam(3) as object?[] ?? []);
    }

    void OnCharacterDying(Message message)
    {
        var fallen = message.GetParam<Character>(0);
        if (!fallen.IsMainChar && fallen.IsFocuesedCharCamp())
            NoticeManager.GetInst()?.AddNotice(AllyIsDown, fallen.PlayerIndex, NoticeType.Common);
    }
}
